import { $, el } from '../shared/elements.ts';
import { showAbove } from './show-above.ts';
import { slot } from './slot.ts';

/** Milliseconds that a message stays before another one may replace it. */
const MIN_DURATION_MS = 1200;
/** Milliseconds that a message stays otherwise. Finding a button takes longer. */
const DURATIONS_MS = { alone: 4200, withButton: 9000 };
/** Milliseconds until news with a button may replace another button. */
const MIN_BUTTON_MS = 5000;

/** A button that leads to what the message is about. */
export interface MessageAction {
  text: string;
  press(): void;
}

interface Message {
  text: string;
  isNews: boolean;
  action?: MessageAction | undefined;
}

let waiting: Message[] = [];
let next: ReturnType<typeof setTimeout>;
let hiding: ReturnType<typeof setTimeout>;
let shownAt = Number.NEGATIVE_INFINITY;

/** Cached, as a dialog that closes removes it from the page for a moment. */
let box: HTMLElement | null = null;

/**
 * Shows a short message, which replaces the previous one. News, which other players cause, arrive translated. They wait
 * until others were read, and return if a message with a button replaces them too early.
 */
export const toast = slot((text: string, isNews = false, action?: MessageAction) => {
  // After an absence, the player only reads the latest news.
  if (isNews && document.hidden) waiting = waiting.filter((each) => !each.isNews);
  waiting.push({ text, isNews, action });
  showNext();
});

const importantTexts = new Set<string>();
/** Messages that stay above newer ones, because they matter or have a button. */
let persistent: (Message & { since: number; until: number })[] = [];

/** Shows an important message. It stays for its full time, and newer ones appear below it. */
export function toastImportant(text: string, action?: MessageAction) {
  importantTexts.add(text);
  toast(text, false, action);
}

/** Waits while the page is hidden, such as behind a wallet app. */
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

/** When a message may be shown. Only news wait for others: the result of a press is shown immediately. */
function timeOf({ isNews, action }: Message) {
  const ends = persistent.map((each) => (action && each.action ? each.since + MIN_BUTTON_MS : each.until));
  return Math.max(shownAt + MIN_DURATION_MS, ...(isNews ? ends : []));
}

function findWithButton() {
  return persistent.find(({ action }) => action);
}

function show(message: Message, now: number) {
  shownAt = now;
  const { text, action } = message;
  persistent = persistent.filter((each) => now < each.until && each.text !== text);
  const before = findWithButton();
  if (action && before) {
    persistent = persistent.filter((each) => each !== before);
    if (before.isNews && now < before.since + MIN_BUTTON_MS) waiting.push(before);
  }
  const line = {
    ...message,
    since: now,
    until: now + (action ? DURATIONS_MS.withButton : DURATIONS_MS.alone),
  };
  // The button is beside the first line.
  const lines = action ? [line, ...persistent] : [...persistent, line];
  if (importantTexts.delete(text) || action) persistent = lines;
  box ??= $('toast');
  if (box) showAbove(box);
  const words = $('toasttxt');
  if (words && lines.length > 1) {
    words.translate = true;
    words.replaceChildren(...lines.map((line) => write(el('span'), line)));
  } else if (words) write(words, message);
  // The player may be about to press a button that stays.
  if (action || !before) box?.querySelector('button')?.remove();
  if (action) box?.append(buttonFor(action));
  box?.classList.add('show');
  clearTimeout(hiding);
  hiding = setTimeout(
    hide,
    Math.max(now + DURATIONS_MS.alone, ...persistent.map(({ until }) => until)) - now,
  );
}

function write(line: HTMLElement, { text, isNews }: Message) {
  line.translate = !isNews;
  line.textContent = text;
  return line;
}

function hide() {
  box?.classList.remove('show');
}

/** Removes the message with this button, as it no longer applies. Messages below it stay. */
export function withdrawMessage(action: MessageAction) {
  waiting = waiting.filter((each) => each.action !== action);
  if (findWithButton()?.action !== action) return;
  persistent = persistent.filter((each) => each.action !== action);
  const [line, ...others] = $('toasttxt')?.children ?? [];
  if (!others.length) return hide();
  line?.remove();
  box?.querySelector('button')?.remove();
}

function buttonFor({ text, press }: MessageAction) {
  const button = el('button', null, text);
  button.type = 'button';
  button.onclick = () => {
    persistent = [];
    hide();
    press();
  };
  return button;
}
