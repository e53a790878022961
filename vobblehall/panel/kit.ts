import { ChevronLeft } from 'lucide-static';
import { slot } from '../core/slot.ts';
import { el } from '../shared/elements.ts';
import { markPrice } from './play-prices.ts';
import { openScreen, placeBefore, returnToScreen, screenBefore, showScreen } from './screens.ts';

/** A picture of the place that the open screen belongs to. */
export const screenPicture = slot((): HTMLElement | undefined => undefined);

/** Adds a back button and the title of a screen. */
export function v3Head(body: HTMLElement, title: string, subtitle?: string) {
  backBtn(body);
  headOf(body, title, subtitle);
}

/** Adds the title of a screen, beside a picture of its place. */
export function headOf(body: HTMLElement, title: string, subtitle?: string) {
  const header = titleOf(body, title, subtitle);
  const sight = screenPicture();
  if (sight) header.append(sight);
}

export function v3Box(body: HTMLElement, title?: string | null, classes?: string) {
  const box = el('section', classes ? `cbox ${classes}` : 'cbox');
  if (title) box.append(el('h4', null, title));
  body.append(box);
  return box;
}

/** When the running action of each button has started. */
const startedAt = new WeakMap<HTMLButtonElement, number>();
/** Milliseconds. Faster actions don't show that they are running. */
const BUSY_AFTER_MS = 200;
/** Milliseconds after which a button works again, as some wallets never answer. */
const UNLOCK_AFTER_MS = 15_000;

/** Runs the action of a button, which shows that it is busy, and ignores further presses. */
async function runAction(button: HTMLButtonElement, press: (button: HTMLButtonElement) => unknown) {
  const now = performance.now();
  if (now - (startedAt.get(button) ?? -UNLOCK_AFTER_MS) < UNLOCK_AFTER_MS) return;
  const doing = press(button);
  if (!(doing instanceof Promise)) return;
  startedAt.set(button, now);
  const busyTimer = setTimeout(() => {
    button.ariaBusy = 'true';
  }, BUSY_AFTER_MS);
  try {
    await doing;
  } finally {
    clearTimeout(busyTimer);
    if (startedAt.get(button) === now) {
      startedAt.delete(button);
      button.ariaBusy = null;
    }
  }
}

/**
 * Adds a button. `press` receives it, so that `zezoAct` can disable it. Without a class, it is the red main button.
 * "ghost" is for all others, and "coin" for those that collect.
 */
export function v3Btn(
  parent: HTMLElement,
  text: string,
  press: (button: HTMLButtonElement) => unknown,
  classes?: string,
) {
  const button = el('button', classes ? `btn sm ${classes}` : 'btn sm', text);
  button.type = 'button';
  markPrice(button, text);
  button.onclick = () => void runAction(button, press);
  parent.append(button);
  return button;
}

/** Shown until a part of the page is loaded. */
export function loadingLine(text = 'Loading…') {
  return el('p', 'cnone csoon', text);
}

export function showFailure(body: HTMLElement, text: string, retry: (button: HTMLButtonElement) => unknown) {
  body.append(el('p', 'cnone', text));
  v3Btn(body, 'Try again', retry, 'ghost');
}

export function barOf(have: number, goal = 1) {
  const bar = el('div', 'cbar');
  const done = el('i');
  done.style.width = `${Math.min(100, Math.max(0, (100 * have) / goal)).toFixed(1)}%`;
  bar.append(done);
  return bar;
}

export function linkOut(parent: HTMLElement, text: string, address: string) {
  const link = el('a', 'btn sm ghost', text);
  link.href = address;
  link.target = '_blank';
  link.rel = 'noopener';
  parent.append(link);
}

/** Where the back button of a screen leads if the player came from no other one. By default, that is Home. */
export const defaultBackTargets: Record<string, { text: string; to: string }> = Object.create(null);

/** Adds a button that leads back to where the player came from. */
export function backBtn(body: HTMLElement) {
  const usual = defaultBackTargets[openScreen()] ?? { text: 'Back to my empire', to: 'emp' };
  const before = screenBefore();
  const place = placeBefore();
  const text = place || (before && before !== usual.to) ? 'Back' : usual.text;
  backButton(body, text, place ?? (before ? () => returnToScreen(before) : usual.to));
}

/** Adds a back button, which stays visible while the panel is scrolled. */
export function backButton(body: HTMLElement, text: string, to: string | (() => void)) {
  const leave = typeof to === 'string' ? () => showScreen(to) : to;
  const button = v3Btn(body, text, leave, 'ghost cback');
  const chevron = el('i', 'gi');
  chevron.innerHTML = ChevronLeft;
  button.title = text;
  button.dataset.again = '';
  button.prepend(chevron);
  return button;
}

export function titleOf(body: HTMLElement, title: string, subtitle?: string) {
  const header = el('header', 'cgh');
  header.append(el('b', null, title));
  if (subtitle) header.append(el('small', null, subtitle));
  body.append(header);
  return header;
}

/** `name` describes a label that is only an icon. */
type Entry<Value> = readonly [value: Value, label: string, name?: string];

export function choiceOf<Value>(
  title: string,
  entries: readonly Entry<Value>[],
  chosen: Value,
  choose: (value: Value) => void,
) {
  const row = el('div', 'cseg');
  row.role = 'group';
  row.ariaLabel = title;
  const buttons = entries.map(([value, label, name]) => {
    const button = el('button', null, label);
    button.type = 'button';
    if (name) button.ariaLabel = button.title = name;
    button.onclick = () => {
      mark(value);
      choose(value);
    };
    return button;
  });
  const mark = (picked: Value) => {
    for (const [index, button] of buttons.entries()) {
      const isOn = entries[index]?.[0] === picked;
      button.classList.toggle('on', isOn);
      button.ariaPressed = String(isOn);
    }
  };
  mark(chosen);
  row.append(...buttons);
  return row;
}
