/** Names, words and emotes over the heads of guests. They are parts of the page, for everybody to read and press. */

import type { RoomKey } from '../../../../records/hotel.ts';
import { el } from '../../../shared/elements.ts';
import { nameEl } from '../../players/social/name.ts';
import { type Guest, seatOf } from './guests.ts';
import { onScreen, type View } from './view.ts';

const MOST_LETTERS = 200;
const MOST_BUBBLES = 3;
/** How long words are shown, and for how long once the same guest has said something else. */
const LASTS = 12_000;
const LASTS_ON = 3500;
const EMOTE_LASTS = 2600;
const HEAD = { standing: 82, sitting: 66 };

interface Label {
  name: HTMLButtonElement;
  words: HTMLElement;
  /** Half of how wide the words are, and how high. */
  half: number;
  high: number;
}

export function labelsOn(stage: HTMLElement, press: (handle: string) => void) {
  const labels = new Map<string, Label>();

  function labelOf({ h, s, lv }: Guest, isMe: boolean) {
    const known = labels.get(h);
    if (known) return known;
    const name = el('button', isMe ? 'hname mine' : 'hname');
    name.type = 'button';
    name.append(nameEl(h.slice(1), s));
    name.title = `Level ${lv}`;
    name.disabled = isMe;
    name.onclick = () => press(h);
    const words = el('div', 'hwords');
    const label = { name, words, half: 0, high: 0 };
    labels.set(h, label);
    stage.append(name, words);
    return label;
  }

  function remove(words: HTMLElement, milliseconds: number) {
    setTimeout(() => words.classList.add('gone'), milliseconds - 500);
    setTimeout(() => words.remove(), milliseconds);
  }

  return {
    /** Shows what somebody in the room says. */
    say(h: string, text: string) {
      const label = labels.get(h);
      if (!label) return;
      const { words } = label;
      for (const earlier of words.querySelectorAll<HTMLElement>('p')) remove(earlier, LASTS_ON);
      const bubble = el('p', null, text.slice(0, MOST_LETTERS));
      Object.assign(bubble, { dir: 'auto', translate: false });
      bubble.dataset.noicon = '';
      words.append(bubble);
      while (words.querySelectorAll('p').length > MOST_BUBBLES) words.querySelector('p')?.remove();
      remove(bubble, LASTS);
      Object.assign(label, { half: words.offsetWidth / 2 + 6, high: words.offsetHeight + 4 });
    },
    emote(h: string, emoji: string) {
      const emote = el('i', 'hemote', emoji);
      emote.dataset.noicon = '';
      labels.get(h)?.words.append(emote);
      setTimeout(() => emote.remove(), EMOTE_LASTS);
    },
    /** Brings every label to where its guest is now. */
    move(view: View, room: RoomKey, guests: Iterable<Guest>, me: string) {
      const here = new Set<string>();
      for (const guest of guests) {
        here.add(guest.h);
        const label = labelOf(guest, guest.h === me);
        const { name, words } = label;
        const feet = onScreen(view, guest.x + 0.5, guest.y + 0.5);
        const head = (seatOf(room, guest) ? HEAD.sitting : HEAD.standing) * view.scale;
        place(name, feet.x, feet.y + 5 * view.scale);
        if (!words.childElementCount) continue;
        const { half, high } = label;
        place(words, Math.max(half, Math.min(view.width - half, feet.x)), Math.max(high, feet.y - head));
      }
      for (const [h, { name, words }] of labels) {
        if (here.has(h)) continue;
        name.remove();
        words.remove();
        labels.delete(h);
      }
    },
  };
}

function place(element: HTMLElement, x: number, y: number) {
  const place = `translate(${Math.round(x)}px,${Math.round(y)}px)`;
  if (element.style.transform !== place) element.style.transform = place;
}
