/** A box on the screen: the middle of its bottom edge, half its width, and its height. */
export interface Box {
  x: number;
  y: number;
  half: number;
  high: number;
}

const GAP = 2;

/** Returns how far to raise each box so that none overlap. The lowest boxes stay in place. */
export function separateBoxes<Each extends Box>(boxes: readonly Each[]) {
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

/** The distance of speech bubbles above their speaker's head. Negative at the far wall, to keep them on the screen. */
export function bubbleOffset(head: number, { y, high }: Box, lift: number) {
  return head - Math.max(high, y - lift);
}

export function easeLift(lift: number, to: number, seconds: number) {
  const next = to + (lift - to) * 0.0005 ** seconds;
  return Math.abs(next - to) < 0.5 ? to : next;
}

export function moveTo(element: HTMLElement, x: number, y: number) {
  const transform = `translate(${Math.round(x)}px,${Math.round(y)}px)`;
  if (element.style.transform !== transform) element.style.transform = transform;
}
