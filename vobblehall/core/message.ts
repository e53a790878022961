import { $, el } from '../shared/elements.ts';
import { showAbove } from './above.ts';
import { slot } from './slot.ts';

/** How long a message can be read at least, in milliseconds, before the next one takes its place. */
const LEAST = 1200;
/** How long it stays when none comes. Who has to find a button first needs longer. */
const STAYS = { alone: 4200, withWay: 9000 };
/** After that, news with a button take the place of another one. */
const TO_PRESS = 5000;

/** What a message is about, one press away. */
export interface Way {
  text: string;
  press(): void;
}

interface Message {
  text: string;
  isNews: boolean;
  way?: Way | undefined;
}

let waiting: Message[] = [];
let next: ReturnType<typeof setTimeout>;
let hiding: ReturnType<typeof setTimeout>;
let shownAt = Number.NEGATIVE_INFINITY;

/** A window that closes takes it out of the page for a moment. */
let box: HTMLElement | null = null;

/**
 * Shows a short message. A newer one takes its place and stays its full time. News come translated, with names and what
 * players have written. They wait until others were read, and come again where the way on from a press has replaced theirs.
 */
export const toast = slot((text: string, isNews = false, way?: Way) => {
  // Of all that came while they were away, the player reads the latest, as on the device.
  if (isNews && document.hidden) waiting = waiting.filter((each) => !each.isNews);
  waiting.push({ text, isNews, way });
  showNext();
});

const toKeep = new Set<string>();
/** Messages that can still be read, or whose button can be pressed, above newer ones. */
let kept: (Message & { since: number; until: number })[] = [];

/** Shows how something went that matters. It stays for its full time, while the messages that follow appear below it. */
export function toastToKeep(text: string, way?: Way) {
  toKeep.add(text);
  toast(text, false, way);
}

/** Whoever doesn't look at the page, such as in their wallet app, reads it once they are back. */
function showNext() {
  clearTimeout(next);
  if (document.hidden) return document.addEventListener('visibilitychange', showNext, { once: true });
  const now = performance.now();
  const message = waiting.find((each) => timeOf(each) <= now);
  if (message) {
    waiting.splice(waiting.indexOf(message), 1);
    show(message, now);
  }
  if (waiting.length) next = setTimeout(showNext, Math.min(...waiting.map(timeOf)) - now);
}

/** When it may be shown. Only news wait for what is kept: how a press went is told at once. */
function timeOf({ isNews, way }: Message) {
  const ends = kept.map((each) => (way && each.way ? each.since + TO_PRESS : each.until));
  return Math.max(shownAt + LEAST, ...(isNews ? ends : []));
}

function withButton() {
  return kept.find(({ way }) => way);
}

function show(message: Message, now: number) {
  shownAt = now;
  const { text, way } = message;
  kept = kept.filter((each) => now < each.until && each.text !== text);
  const before = withButton();
  if (way && before) {
    kept = kept.filter((each) => each !== before);
    if (before.isNews && now < before.since + TO_PRESS) waiting.push(before);
  }
  const shown = { ...message, since: now, until: now + (way ? STAYS.withWay : STAYS.alone) };
  // The button stands beside the first line.
  const lines = way ? [shown, ...kept] : [...kept, shown];
  if (toKeep.delete(text) || way) kept = lines;
  box ??= $('toast');
  if (box) showAbove(box);
  const words = $('toasttxt');
  if (words && lines.length > 1) {
    words.translate = true;
    words.replaceChildren(...lines.map((line) => write(el('span'), line)));
  } else if (words) write(words, message);
  // A finger may be on one that stays.
  if (way || !before) box?.querySelector('button')?.remove();
  if (way) box?.append(buttonFor(way));
  box?.classList.add('show');
  clearTimeout(hiding);
  hiding = setTimeout(hide, Math.max(now + STAYS.alone, ...kept.map(({ until }) => until)) - now);
}

function write(line: HTMLElement, { text, isNews }: Message) {
  line.translate = !isNews;
  line.textContent = text;
  return line;
}

function hide() {
  box?.classList.remove('show');
}

/** Takes away the message with this way on, as it no longer holds. What stands below it can still be read. */
export function takeBack(way: Way) {
  waiting = waiting.filter((each) => each.way !== way);
  if (withButton()?.way !== way) return;
  kept = kept.filter((each) => each.way !== way);
  const [line, ...others] = $('toasttxt')?.children ?? [];
  if (!others.length) return hide();
  line?.remove();
  box?.querySelector('button')?.remove();
}

function buttonFor({ text, press }: Way) {
  const button = el('button', null, text);
  button.type = 'button';
  button.onclick = () => {
    kept = [];
    hide();
    press();
  };
  return button;
}
