import type { ChatMessage } from '../../../../records/players/chat.ts';
import { el } from '../../../shared/elements.ts';
import { nameEl } from '../social/name.ts';
import { emoteColumn } from './emote-layer.ts';

const MAX_BUBBLES = 3;

export function bubbleShow({ h, s, t }: Pick<ChatMessage, 'h' | 's' | 't'>) {
  const bubbles = emoteColumn('cbubbles');
  const bubble = el('div', 'cbubble');
  const text = el('p', null, t);
  text.dir = 'auto';
  text.translate = false;
  text.dataset.noicon = '';
  bubble.append(nameEl(h, s), text);
  bubbles.append(bubble);
  while (bubbles.childElementCount > MAX_BUBBLES) bubbles.firstElementChild?.remove();
  setTimeout(() => bubble.remove(), 7500);
}
