import { between } from '../../../shared/chance.ts';
import { el } from '../../../shared/elements.ts';
import { air } from './air.ts';

/** Lets an emoji float up over the map, with the name of whoever sent it. */
export function emoteShow(emoji: string, handle?: string) {
  const emote = el('div', 'cfloat');
  const share = between(10, 90);
  // Of the room beside it, so that a long name stays within a phone's map.
  Object.assign(emote.style, { left: `${share}%`, transform: `translateX(${-share}%)` });
  emote.dataset.noicon = '';
  emote.append(emoji);
  if (handle) emote.append(el('small', null, handle));
  air().append(emote);
  setTimeout(() => emote.remove(), 3600);
}
