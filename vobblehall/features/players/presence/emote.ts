import { randomBetween } from '../../../shared/chance.ts';
import { el } from '../../../shared/elements.ts';
import { emoteLayer } from './emote-layer.ts';

export function emoteShow(emoji: string, handle?: string) {
  const emote = el('div', 'cfloat');
  const share = randomBetween(10, 90);
  // Moves it back by the same share of its own width, so that a long name stays on the map.
  Object.assign(emote.style, { left: `${share}%`, transform: `translateX(${-share}%)` });
  emote.dataset.noicon = '';
  emote.append(emoji);
  if (handle) emote.append(el('small', null, handle));
  emoteLayer().append(emote);
  setTimeout(() => emote.remove(), 3600);
}
