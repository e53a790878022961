import { isDataSaverOn } from '../../core/parts.ts';
import { $ } from '../../shared/elements.ts';

/** Atlas pages at half size, for the zoomed-out view. */
const small = new WeakSet<CanvasImageSource>();

export function markSmall<T extends ImageBitmap>(page: T): T {
  small.add(page);
  return page;
}

export function isSmall(page: CanvasImageSource | undefined) {
  return page !== undefined && small.has(page);
}

/** The bounds of a picture on its page. */
export function boundsOn(
  page: CanvasImageSource,
  { x, y, w, h }: { x: number; y: number; w: number; h: number },
) {
  const share = isSmall(page) ? 0.5 : 1;
  return [share * x, share * y, share * w, share * h] as const;
}

/** Call this when small pages are, or may soon be, too coarse. */
export let requestFullPages = () => {};
export const fullPagesNeeded = new Promise<void>((begin) => {
  requestFullPages = begin;
});

/**
 * Loads full pages at the first interaction with the map, since the player may zoom in. Not in data-saving mode, and
 * not for clicks elsewhere, such as on the first dialog.
 */
export function watchForInteraction() {
  for (const sign of ['pointermove', 'pointerdown', 'keydown'])
    $('ccv')?.addEventListener(sign, () => isDataSaverOn() || requestFullPages(), { once: true });
}
