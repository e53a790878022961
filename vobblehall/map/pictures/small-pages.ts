import { savesData } from '../../core/parts.ts';
import { $ } from '../../shared/elements.ts';

/** Pages at half their size: a view from afar is drawn from them. */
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

/** Somebody looks from nearer than small pages show, or may do so with the next press. */
export let lookCloser = () => {};
export const closerLook = new Promise<void>((begin) => {
  lookCloser = begin;
});

/**
 * Whoever touches the map may bring it near at once, and whole pages take longer. Whoever saves data waits for them instead.
 * A press on anything else says nothing of that: a newcomer's first one closes a window.
 */
export function expectCloserLook() {
  for (const sign of ['pointermove', 'pointerdown', 'keydown'])
    $('ccv')?.addEventListener(sign, () => savesData() || lookCloser(), { once: true });
}
