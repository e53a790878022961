import { $, el } from '../shared/elements.ts';
import { showAbove } from './above.ts';
import { slot } from './slot.ts';

/** How long a message can be read at least, in milliseconds, before the next one takes its place. */
const LEAST = 1200;
/** How long it stays when none comes. Who has to find a button first needs longer. */
const STAYS = { alone: 4200, withWay: 9000 };

let hiding: ReturnType<typeof setTimeout>;
let shownAt = Number.NEGATIVE_INFINITY;

/** A window that closes takes it out of the page for a moment. */
let box: HTMLElement | null = null;

/** What a message is about, one press away. */
export interface Way {
  text: string;
  press(): void;
}

const waiting: [text: string, isWritten: boolean, way: Way | undefined][] = [];

/** Shows a short message, or what another player has written. A newer one takes its place and stays its full time. */
export const toast = slot((text: string, isWritten = false, way?: Way) => {
  waiting.push([text, isWritten, way]);
  if (waiting.length === 1) showNext();
});

const toKeep = new Set<string>();
/** A message that can still be read above newer ones. */
let kept = { text: '', until: 0 };

/** Shows how something went that matters. It stays for its full time, while the messages that follow appear below it. */
export function toastToKeep(text: string, way?: Way) {
  toKeep.add(text);
  toast(text, false, way);
}

function showNext() {
  const left = shownAt + LEAST - performance.now();
  if (left > 0) {
    setTimeout(showNext, left);
    return;
  }
  const next = waiting.shift();
  if (next) show(...next);
  if (waiting.length) showNext();
}

function show(text: string, isWritten: boolean, way?: Way) {
  shownAt = performance.now();
  box ??= $('toast');
  if (box) showAbove(box);
  const line = $('toasttxt');
  if (line) {
    line.translate = !isWritten;
    const isBelow = shownAt < kept.until && kept.text !== text && !isWritten;
    line.textContent = isBelow ? `${kept.text}\n${text}` : text;
  }
  if (toKeep.delete(text)) kept = { text, until: shownAt + STAYS.alone };
  box?.querySelector('button')?.remove();
  if (way) box?.append(buttonFor(way));
  box?.classList.add('show');
  clearTimeout(hiding);
  hiding = setTimeout(hide, way ? STAYS.withWay : STAYS.alone);
}

function hide() {
  box?.classList.remove('show');
}

function buttonFor({ text, press }: Way) {
  const button = el('button', null, text);
  button.type = 'button';
  button.onclick = () => {
    hide();
    press();
  };
  return button;
}
