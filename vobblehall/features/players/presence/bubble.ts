import type { ChatMessage } from '../../../../records/players/chat.ts';
import { el } from '../../../shared/elements.ts';
import { nameEl } from '../social/name.ts';
import { columnInAir } from './air.ts';

const MOST = 3;

export function bubbleShow({ h, s, t }: Pick<ChatMessage, 'h' | 's' | 't'>) {
  const bubbles = columnInAir('cbubbles');
  const bubble = el('div', 'cbubble');
  const words = el('p', null, t);
  words.dir = 'auto';
  words.translate = false;
  words.dataset.noicon = '';
  bubble.append(nameEl(h, s), words);
  bubbles.append(bubble);
  while (bubbles.childElementCount > MOST) bubbles.firstElementChild?.remove();
  setTimeout(() => bubble.remove(), 7500);
}
