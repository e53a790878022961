/** Something over the room: the middle of its lower edge, half of how wide it is, and how high. */
export interface Box {
  x: number;
  y: number;
  half: number;
  high: number;
}

const GAP = 2;

/** How far each has to go up, so that none covers another. The lowest stay where they are. */
export function liftsOf<Each extends Box>(boxes: readonly Each[]) {
  const placed: Box[] = [];
  const lifts = new Map<Each, number>();
  for (const box of [...boxes].sort((one, other) => other.y - one.y || one.x - other.x)) {
    const { x, half, high } = box;
    let { y } = box;
    const isCovered = (other: Box) =>
      Math.abs(x - other.x) < half + other.half + GAP &&
      y > other.y - other.high - GAP &&
      y - high < other.y + GAP;
    for (let under = placed.find(isCovered); under; under = placed.find(isCovered))
      y = under.y - under.high - GAP;
    placed.push({ x, y, half, high });
    lifts.set(box, box.y - y);
  }
  return lifts;
}

/** How far words are above the head that says them: below it at the far wall, where they would leave the picture. */
export function above(head: number, { y, high }: Box, lift: number) {
  return head - Math.max(high, y - lift);
}

/** A lift on its way to another one, without jumps. */
export function eased(lift: number, to: number, seconds: number) {
  const next = to + (lift - to) * 0.0005 ** seconds;
  return Math.abs(next - to) < 0.5 ? to : next;
}

export function place(element: HTMLElement, x: number, y: number) {
  const place = `translate(${Math.round(x)}px,${Math.round(y)}px)`;
  if (element.style.transform !== place) element.style.transform = place;
}
