import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { el } from '../../../shared/elements.ts';
import type { MarketItem } from './markets.ts';

/** Milliseconds of a frame for painting: nobody who types may wait for it. */
const SHARE = 6;

/** Whose pictures are drawn, and what had arrived when they were. */
const items = new WeakMap<HTMLElement, MarketItem>();
const painted = new WeakMap<HTMLElement, number>();
let arrived = 0;
const unpainted: HTMLElement[] = [];

/** A frame that the offer's picture soon comes into. */
export function mkPic(item: MarketItem) {
  const frame = el('span', 'mkpic');
  if (item.img) frame.append(photo(item.img, item));
  else if (item.picture) items.set(frame, item);
  else frame.append(el('i', null, item.emo));
  freshen(frame);
  return frame;
}

/** Draws what hasn't been drawn yet, or was while some pictures were missing. */
export function freshen(frame: HTMLElement | null) {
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

/** Nobody sees what has left the page since; it is painted should it come back. */
function paintSome() {
  const end = performance.now() + SHARE;
  while (unpainted.length && performance.now() < end) {
    const frame = unpainted.shift();
    if (!frame?.isConnected || painted.get(frame) === arrived) continue;
    frame.querySelector(':scope > :is(canvas, img)')?.remove();
    frame.prepend(items.get(frame)?.picture?.() ?? '');
    painted.set(frame, arrived);
  }
  if (unpainted.length) requestAnimationFrame(paintSome);
}

/** Buildings are drawn from pictures that come one by one. */
export function install() {
  pictureArrived.after('marketplace', () => {
    arrived++;
    for (const frame of document.querySelectorAll<HTMLElement>('.mkpic')) freshen(frame);
  });
}
