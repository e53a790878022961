/** Packs rectangles onto few pages: the tallest first, each as far up as possible. */

export interface Sized {
  readonly width: number;
  readonly height: number;
}

export interface Placement<T> {
  readonly item: T;
  readonly x: number;
  readonly y: number;
}

const PAGE_SIZE = 2048;
const GAP = 2;

/** A segment of the border between the used and the free area of a page. */
interface Segment {
  readonly x: number;
  readonly y: number;
  readonly width: number;
}

export function pack<T extends Sized>(items: readonly T[]): Placement<T>[][] {
  const pages: { skyline: Segment[]; places: Placement<T>[] }[] = [];
  for (const item of items.toSorted((a, b) => b.height - a.height || b.width - a.width)) {
    const size = { width: item.width + GAP, height: item.height + GAP };
    if (Math.max(size.width, size.height) > PAGE_SIZE) throw new Error('A picture is larger than a page');
    let page = pages.find(({ skyline }) => lowestPlace(skyline, size));
    if (!page) {
      page = { skyline: [{ x: 0, y: 0, width: PAGE_SIZE }], places: [] };
      pages.push(page);
    }
    const spot = lowestPlace(page.skyline, size) as { x: number; y: number };
    page.places.push({ item, ...spot });
    page.skyline = addSegment(page.skyline, { x: spot.x, y: spot.y + size.height, width: size.width });
  }
  return pages.map(({ places }) => places);
}

function lowestPlace(
  skyline: readonly Segment[],
  { width, height }: Sized,
): { x: number; y: number } | undefined {
  const spots = skyline
    .filter(({ x }) => x + width <= PAGE_SIZE)
    .map(({ x }) => {
      const below = skyline.filter((step) => step.x < x + width && step.x + step.width > x);
      return { x, y: Math.max(...below.map((step) => step.y)) };
    })
    .filter(({ y }) => y + height <= PAGE_SIZE);
  return spots.reduce<{ x: number; y: number } | undefined>(
    (best, spot) => (best && best.y <= spot.y ? best : spot),
    undefined,
  );
}

/** Adds a segment to the skyline, and cuts off what it covers. */
function addSegment(skyline: readonly Segment[], added: Segment): Segment[] {
  const end = added.x + added.width;
  const left = skyline.flatMap((step) =>
    step.x < added.x ? [{ ...step, width: Math.min(step.width, added.x - step.x) }] : [],
  );
  const right = skyline.flatMap((step) => {
    const stepEnd = step.x + step.width;
    return stepEnd > end
      ? [{ y: step.y, x: Math.max(step.x, end), width: stepEnd - Math.max(step.x, end) }]
      : [];
  });
  return [...left, added, ...right];
}
