/** Speech bubbles and emotes above the guests. */

import type { RoomKey } from '../../../../records/hotel.ts';
import { truncate } from '../../../../records/text.ts';
import { el } from '../../../shared/elements.ts';
import { onScreen, type View } from '../../indoors/view.ts';
import { seatOf } from '../../indoors/walking.ts';
import { type Guest, planOf } from './guests.ts';
import { type Box, bubbleOffset, easeLift, moveTo, separateBoxes } from './overlap.ts';

const MAX_LENGTH = 200;
/** Per guest. */
const MAX_BUBBLES = 3;
/** Square pixels of the stage for each bubble. More bubbles would hide the guests. */
const AREA_PER_BUBBLE = 60_000;
/** Milliseconds that a bubble stays, and that it stays after the guest's next one. */
const BUBBLE_MS = 12_000;
const OLD_BUBBLE_MS = 3500;
const EMOTE_MS = 2600;
const HEAD_HEIGHTS = { standing: 82, sitting: 66 };

interface Speaker extends Box {
  head: HTMLElement;
  words: HTMLElement;
  /** Pixels that the bubbles are raised, to not overlap others. */
  lift?: number | undefined;
}

export function speechBubbles(stage: HTMLElement, me: () => string) {
  const speakers = new Map<string, Speaker>();
  // Added before the first words, as screen readers only announce changes inside an existing live region.
  const liveRegion = el('div');
  liveRegion.ariaLive = 'polite';
  stage.append(liveRegion);

  function speakerOf(h: string) {
    const cached = speakers.get(h);
    if (cached) return cached;
    const [head, words] = [el('div', 'hhead'), el('div', 'hwords')];
    head.append(words);
    if (h === me()) head.ariaLive = 'off';
    liveRegion.append(head);
    const speaker: Speaker = { head, words, x: 0, y: 0, half: 0, high: 0 };
    speakers.set(h, speaker);
    return speaker;
  }

  function measure(speaker: Speaker) {
    const { offsetWidth, offsetHeight, childElementCount } = speaker.words;
    Object.assign(speaker, { half: offsetWidth / 2, high: childElementCount && offsetHeight });
    if (!childElementCount) speaker.lift = undefined;
  }

  function remove(speaker: Speaker, bubble: HTMLElement, milliseconds: number) {
    setTimeout(() => bubble.classList.add('gone'), milliseconds - 500);
    setTimeout(() => {
      bubble.remove();
      measure(speaker);
    }, milliseconds);
  }

  /** Removes the oldest bubbles if there are too many. */
  function clear() {
    const bubbles = [...stage.querySelectorAll<HTMLElement>('.hwords p')];
    const most = Math.max(3, (stage.clientWidth * stage.clientHeight) / AREA_PER_BUBBLE);
    const oldest = bubbles.sort((one, other) => Number(one.dataset.at) - Number(other.dataset.at));
    for (const bubble of oldest.slice(0, -most)) bubble.remove();
    for (const speaker of speakers.values()) measure(speaker);
  }

  return {
    say(h: string, text: string) {
      const speaker = speakerOf(h);
      const earlier = [...speaker.words.querySelectorAll('p')];
      for (const bubble of earlier.slice(0, 1 - MAX_BUBBLES)) bubble.remove();
      for (const bubble of earlier) remove(speaker, bubble, OLD_BUBBLE_MS);
      const line = el('bdi', null, truncate(text, MAX_LENGTH));
      line.dir = 'auto';
      const bubble = el('p');
      bubble.translate = false;
      Object.assign(bubble.dataset, { noicon: '', at: performance.now() });
      bubble.append(el('b', null, `${h.slice(1)}:`), ' ', line);
      speaker.words.append(bubble);
      remove(speaker, bubble, BUBBLE_MS);
      clear();
    },
    emote(h: string, emoji: string) {
      const emote = el('i', 'hemote', emoji);
      emote.dataset.noicon = '';
      emote.ariaLive = 'off';
      speakerOf(h).head.append(emote);
      setTimeout(() => emote.remove(), EMOTE_MS);
    },
    move(view: View, room: RoomKey, guests: Guest[], seconds: number) {
      const talking = new Map<Speaker, { aside: number; head: number }>();
      for (const [h, speaker] of speakers) {
        const guest = guests.find((each) => each.h === h);
        if (!guest) {
          speaker.head.remove();
          speakers.delete(h);
          continue;
        }
        const feet = onScreen(view, guest.x + 0.5, guest.y + 0.5);
        const head =
          feet.y - (seatOf(planOf(room), guest) ? HEAD_HEIGHTS.sitting : HEAD_HEIGHTS.standing) * view.scale;
        moveTo(speaker.head, feet.x, head);
        const { half, high } = speaker;
        if (!high) continue;
        const edge = half + 6;
        const x = Math.max(edge, Math.min(view.width - edge, feet.x));
        Object.assign(speaker, { x, y: Math.max(high, head) });
        talking.set(speaker, { aside: x - feet.x, head });
      }
      for (const [speaker, lift] of separateBoxes([...talking.keys()])) {
        speaker.lift = easeLift(speaker.lift ?? lift, lift, seconds);
        const { aside, head } = talking.get(speaker) ?? { aside: 0, head: speaker.y };
        const up = bubbleOffset(head, speaker, speaker.lift);
        speaker.words.classList.toggle('away', Math.abs(up) > 6 || Math.abs(aside) > 6);
        moveTo(speaker.words, aside, -up);
      }
    },
  };
}
