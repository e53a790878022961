/** Pages at half their size: the first view is drawn from them until the whole ones have come. */
const small = new WeakSet<CanvasImageSource>();

/** Remembers that a page has half of its size. */
export function keepSmall<T extends ImageBitmap>(page: T): T {
  small.add(page);
  return page;
}

export function isSmall(page: CanvasImageSource | undefined) {
  return page !== undefined && small.has(page);
}

/** Where a picture lies on its page: from the left, from above, its width and its height. */
export function placeOn(
  page: CanvasImageSource,
  { x, y, w, h }: { x: number; y: number; w: number; h: number },
) {
  const share = isSmall(page) ? 0.5 : 1;
  return [share * x, share * y, share * w, share * h] as const;
}
