import { el } from './elements.ts';
import { unbroken } from './format.ts';
import { inEnglish, type NumberRules, numberIn, reportInvalidNumber, takeNumbers } from './number-input.ts';
import { localNumbers } from './numbers.ts';

export interface Question {
  title: string;
  text?: string;
  /** Labels of the buttons. An empty label leaves the button out. */
  yes?: string;
  no?: string;
  /** Keeps the map visible beside the dialog. */
  besideMap?: boolean;
}

interface TextQuestion extends Question {
  /** Only needed if the title doesn't describe the field. */
  label?: string;
  value?: string;
  placeholder?: string;
  maxLength?: number;
}

interface NumberQuestion extends Omit<TextQuestion, 'value' | 'maxLength'>, NumberRules {
  value?: number;
}

interface Choice<T> {
  value: T;
  title: string;
  text?: string;
  /** Text by players, which isn't translated. */
  words?: string;
  picture?: HTMLElement;
}

/** Asks a yes-or-no question. Closing the dialog counts as no. */
export async function ask(question: Question) {
  return (await open(question, [], () => true)) ?? false;
}

/** Asks for a text. Returns null if the player cancels. */
export function askText({ value = '', maxLength = 200, ...question }: TextQuestion) {
  const { field, input } = makeField(question, value);
  input.maxLength = maxLength;
  return open(question, [field], () => input.value.trim());
}

/** Asks for a number, and accepts nothing else. Returns null if the player cancels. */
export function askNumber({ value, ...question }: NumberQuestion) {
  const { field, input } = makeField(question, value === undefined ? '' : localNumbers(inEnglish(value)));
  takeNumbers(input, question);
  return open(question, [field], () => (reportInvalidNumber(input) ? undefined : numberIn(input)));
}

/** Returns null if the player chooses nothing. With `agreed`, there is also an OK button, which returns that. */
export function askChoice<T>(question: Omit<Question, 'yes'>, choices: Choice<T>[], agreed?: T) {
  const tiles = el('div', 'cqs');
  for (const [index, { title, text, words, picture }] of choices.entries()) {
    const tile = el('button', 'cq');
    tile.value = String(index);
    if (picture) tile.append(picture);
    tile.append(el('b', null, title));
    if (text) tile.append(el('small', null, text));
    if (words) tile.append(Object.assign(el('small', null, words), { translate: false }));
    tiles.append(tile);
  }
  const yes = agreed === undefined ? '' : 'OK';
  return open({ ...question, yes }, choices.length ? [tiles] : [], (pressed) =>
    pressed ? choices[Number(pressed)]?.value : agreed,
  );
}

const openQuestions = new Set<string>();

/** Shows a dialog until the player closes it, or `read` returns an answer. */
function open<T>(
  { title, text, yes = 'OK', no = 'Cancel', besideMap }: Question,
  parts: HTMLElement[],
  read: (pressed: string) => T | undefined,
) {
  // Pressing a button twice must not ask twice.
  const question = `${title} ${text}`;
  if (openQuestions.has(question)) return Promise.resolve(null);
  openQuestions.add(question);
  const dialog = el('dialog', besideMap ? 'beside' : null);
  dialog.ariaLabel = title;
  const form = el('form');
  const answers = el('div', 'crow');
  const refuse = el('button', 'btn ghost', no);
  refuse.type = 'button';
  refuse.onclick = () => dialog.close();
  if (no) answers.append(refuse);
  if (yes) answers.append(el('button', 'btn', yes));
  form.append(el('h3', null, unbroken(title)));
  if (text) form.append(el('p', null, unbroken(text)));
  form.append(...parts);
  if (no || yes) form.append(answers);
  dialog.append(form);
  document.body.append(dialog);
  dialog.showModal();
  dialog.querySelector('input')?.select();
  return new Promise<T | null>((answer) => {
    let result: T | null = null;
    form.onsubmit = (event) => {
      event.preventDefault();
      const pressed = event.submitter as HTMLButtonElement | null;
      const found = read(pressed?.value ?? '');
      if (found === undefined) return;
      result = found;
      dialog.close();
    };
    dialog.onclose = () => {
      // Without a "no" button, the player has to answer, so Escape and a phone's back button reopen the dialog.
      if (!no && result === null) return dialog.showModal();
      dialog.remove();
      openQuestions.delete(question);
      answer(result);
    };
  });
}

function makeField({ title, label, placeholder = '' }: Omit<TextQuestion, 'value'>, value: string) {
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, { value, placeholder, autocomplete: 'off' });
  if (label) field.append(el('span', null, label));
  else input.ariaLabel = title;
  field.append(input);
  return { field, input };
}
