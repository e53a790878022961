import { el } from './elements.ts';
import { swapSigns } from './numbers.ts';
import { isAmbiguous, plainNumber, readNumber } from './read-number.ts';

/** The numbers that a field accepts. By default, whole numbers above 0. */
export interface NumberRules {
  least?: number;
  most?: number;
  /** The value of an empty field. Without it, a number is required. */
  empty?: number;
  /** Allows decimals, as for $KORL but not for coins. */
  parts?: boolean;
  /** Other messages for numbers outside the range. */
  tooLow?: string;
  tooHigh?: string;
}

const fields = new WeakMap<Element, NumberRules>();

/** Lets a field accept numbers in the player's notation. Number fields of browsers ignore the page's language. */
export function takeNumbers(input: HTMLInputElement, rules: NumberRules) {
  Object.assign(input, { inputMode: rules.parts ? 'decimal' : 'numeric', autocomplete: 'off' });
  fields.set(input, rules);
  return input;
}

/** Creates a number field. Passes each change to `onChange`: plain digits, or an empty text if it isn't a number. */
export function numberInput(
  value: number | string,
  onChange: (plain: string) => void,
  rules: NumberRules = {},
) {
  const input = takeNumbers(el('input'), rules);
  input.value = swapSigns(String(value));
  input.dataset.kept = '';
  input.oninput = () => onChange(isAmbiguous(input.value) ? '' : plainNumber(input.value));
  return input;
}

/** The number in a field, or NaN if it isn't valid. */
export function numberIn(input: HTMLInputElement) {
  const rules = fields.get(input) ?? {};
  if (errorIn(input.value, rules)) return Number.NaN;
  return input.value.trim() ? readNumber(input.value) : (rules.empty ?? Number.NaN);
}

/** Whether a number field in `place` has an error, which is then shown beside it. `leads` also focuses the field. */
export function reportInvalidNumber(place: Element | null | undefined, leads = true) {
  if (!place) return false;
  const inputs = fields.has(place) ? [place] : [...place.querySelectorAll('input')];
  for (const input of inputs as HTMLInputElement[]) {
    const wrong = wrongIn(input);
    if (!wrong || input.closest('[hidden]')) continue;
    showError(input, wrong);
    if (leads) focusField(input);
    return true;
  }
  return false;
}

/** What is wrong with the number in a field, or an empty text. */
export function wrongIn(input: HTMLInputElement | HTMLTextAreaElement) {
  const rules = fields.get(input);
  return rules ? errorIn(input.value, rules) : '';
}

/** Functions that remove the message beside a field. */
const errorRemovers = new WeakMap<Element, () => void>();

function showError(input: HTMLInputElement, wrong: string) {
  errorRemovers.get(input)?.();
  const question = el('span', 'dn', wrong);
  question.role = 'alert';
  (input.closest('.cfield') ?? input.parentElement)?.append(question);
  const mark = (isWrong: boolean) => {
    input.classList.toggle('bad', isWrong);
    input.ariaInvalid = String(isWrong);
  };
  mark(true);
  const answered = () => {
    question.remove();
    mark(false);
  };
  errorRemovers.set(input, answered);
  input.addEventListener('input', answered, { once: true });
}

/** Sets the text of a number field, and removes the message about its previous text. */
export function setText(input: HTMLInputElement, text: string) {
  input.value = text;
  errorRemovers.get(input)?.();
}

function focusField(input: HTMLInputElement) {
  const fold = input.closest('details');
  if (fold) fold.open = true;
  input.focus();
  input.select();
}

function errorIn(text: string, { least, most, empty, parts, tooLow, tooHigh }: NumberRules) {
  if (!text.trim() && empty !== undefined) return '';
  const number = readNumber(text);
  if (Number.isNaN(number)) return 'Write a number, like 1,500.';
  if (isAmbiguous(text))
    return `Do you mean ${inEnglish(number)} or ${inEnglish(Math.round(1000 * number))}?`;
  if (!parts && !Number.isInteger(number)) return 'Write a whole number, like 1,500.';
  if (least === undefined && number <= 0) return 'Write a number above 0.';
  if (least !== undefined && number < least) return tooLow ?? `The least is ${inEnglish(least)}.`;
  if (most !== undefined && number > most) return tooHigh ?? `The most is ${inEnglish(most)}.`;
  return '';
}

/** In English notation, which the page converts to the player's language. */
export function inEnglish(number: number) {
  return number.toLocaleString('en-US', { maximumFractionDigits: 18 });
}
