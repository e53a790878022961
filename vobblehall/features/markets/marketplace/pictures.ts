import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { el } from '../../../shared/elements.ts';
import type { MarketItem } from './markets.ts';

/** Milliseconds per frame for painting, so that typing stays smooth. */
const PAINT_BUDGET_MS = 6;

/** The offer of each frame, and the value of `arrived` when it was painted. */
const items = new WeakMap<HTMLElement, MarketItem>();
const painted = new WeakMap<HTMLElement, number>();
let arrived = 0;
const unpainted: HTMLElement[] = [];

/** Returns a frame for an offer's picture, which may be painted later. */
export function mkPic(item: MarketItem) {
  const frame = el('span', 'mkpic');
  if (item.img) frame.append(photo(item.img, item));
  else if (item.picture) items.set(frame, item);
  else frame.append(el('i', null, item.emo));
  repaintIfStale(frame);
  return frame;
}

/** Paints a picture that is missing, or was painted before the last sprites arrived. */
export function repaintIfStale(frame: HTMLElement | null) {
  if (!frame || !items.has(frame) || painted.get(frame) === arrived) return;
  if (!unpainted.length) requestAnimationFrame(paintSome);
  unpainted.push(frame);
}

function photo(address: string, { emo, isPixelArt }: MarketItem) {
  const picture = el('img', isPixelArt ? 'pixels' : null);
  Object.assign(picture, { src: address, alt: '', loading: 'lazy' });
  picture.onerror = () => picture.replaceWith(el('i', null, emo));
  return picture;
}

/** Skips pictures that have left the page. They are painted if they come back. */
function paintSome() {
  const end = performance.now() + PAINT_BUDGET_MS;
  while (unpainted.length && performance.now() < end) {
    const frame = unpainted.shift();
    if (!frame?.isConnected || painted.get(frame) === arrived) continue;
    frame.querySelector(':scope > :is(canvas, img)')?.remove();
    frame.prepend(items.get(frame)?.picture?.() ?? '');
    painted.set(frame, arrived);
  }
  if (unpainted.length) requestAnimationFrame(paintSome);
}

export function install() {
  pictureArrived.after('marketplace', () => {
    arrived++;
    for (const frame of document.querySelectorAll<HTMLElement>('.mkpic')) repaintIfStale(frame);
  });
}
