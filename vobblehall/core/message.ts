import { $, el } from '../shared/elements.ts';
import { slot } from './slot.ts';

/** How long a message can be read at least, in milliseconds, before the next one takes its place. */
const LEAST = 1200;
/** How long it stays when none comes. Who has to find a button first needs longer. */
const STAYS = { alone: 4200, withWay: 9000 };

let hiding: ReturnType<typeof setTimeout>;
let shownAt = Number.NEGATIVE_INFINITY;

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
export function toastToKeep(text: string) {
  toKeep.add(text);
  toast(text);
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
  const line = $('toasttxt');
  if (line) {
    line.translate = !isWritten;
    const isBelow = shownAt < kept.until && kept.text !== text && !isWritten;
    line.textContent = isBelow ? `${kept.text}\n${text}` : text;
  }
  if (toKeep.delete(text)) kept = { text, until: shownAt + STAYS.alone };
  const box = $('toast');
  box?.querySelector('button')?.remove();
  if (way) box?.append(buttonFor(way));
  // Shown anew, it lies above the dialogs that have opened meanwhile.
  if (box?.matches(':popover-open')) box.hidePopover();
  box?.showPopover();
  box?.classList.add('show');
  clearTimeout(hiding);
  hiding = setTimeout(hide, way ? STAYS.withWay : STAYS.alone);
}

function hide() {
  $('toast')?.classList.remove('show');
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
