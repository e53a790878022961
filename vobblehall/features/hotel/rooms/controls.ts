import type { RoomAct } from '../../../../records/hotel.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { sendLines } from '../../../shared/send-lines.ts';

const EMOTES = ['🎉', '❤️', '🔥', '🚀', '😂'];

interface RoomActions {
  act(act: RoomAct): void;
  emote(emoji: string): Promise<void>;
  say(text: string): Promise<void>;
}

export function controls({ act, emote, say }: RoomActions) {
  const element = el('footer');
  const row = el('div', 'hacts');
  row.dataset.noicon = '';
  v3Btn(row, '👋', () => act('wave'), 'ghost').append(el('span', null, 'Wave'));
  const dance = v3Btn(row, '🕺', () => act('dance'), 'ghost');
  dance.append(el('span', null, 'Dance'));
  for (const emoji of EMOTES) v3Btn(row, emoji, () => emote(emoji).catch((error) => refuse(error)), 'ghost');
  const form = chatField(say);
  element.append(row, form);
  return {
    element,
    /** Focuses the chat field when the player starts to type. */
    hear({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) {
      const isWriting = key.length === 1 && key !== ' ' && !ctrlKey && !metaKey && !altKey;
      if (isWriting) form.querySelector('input')?.focus();
    },
    dances(isDancing: boolean) {
      dance.ariaPressed = String(isDancing);
      dance.classList.toggle('on', isDancing);
    },
  };
}

function chatField(say: RoomActions['say']) {
  const form = el('form', 'cfield');
  const field = el('input');
  Object.assign(field, { maxLength: 200, autocomplete: 'off', enterKeyHint: 'send', dir: 'auto' });
  field.placeholder = 'Say something…';
  field.ariaLabel = field.placeholder;
  const button = el('button', 'btn', 'Say');
  // Keeps the focus in the field, as phones would close their keyboard.
  button.onpointerdown = (event) => event.preventDefault();
  sendLines(form, field, say, (error) => refuse(error));
  form.append(field, button);
  return form;
}
