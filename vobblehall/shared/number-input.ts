import { el } from './elements.ts';
import { swapSigns } from './numbers.ts';
import { isUnclear, plainNumber, readNumber } from './read-number.ts';

/** Which numbers a field takes: whole ones above 0, unless it says something else. */
export interface Wanted {
  least?: number;
  most?: number;
  /** What an empty field means; without it, a number is needed. */
  empty?: number;
  /** Parts of one count too, as they do for $KORL but not for coins. */
  parts?: boolean;
}

const fields = new WeakMap<Element, Wanted>();

/**
 * Has a field take numbers, written in the player's way: the browser's own fields for numbers take 1.500 for one and a
 * half, whatever the page speaks.
 */
export function takeNumbers(input: HTMLInputElement, wanted: Wanted) {
  Object.assign(input, { inputMode: wanted.parts ? 'decimal' : 'numeric', autocomplete: 'off' });
  fields.set(input, wanted);
  return input;
}

/** Such a field. What is typed is kept at once, as plain as 1500.5, and empty where it is no number. */
export function numberInput(value: number | string, keep: (plain: string) => void, wanted: Wanted = {}) {
  const input = takeNumbers(el('input'), wanted);
  input.value = swapSigns(String(value));
  input.dataset.kept = '';
  input.oninput = () => keep(isUnclear(input.value) ? '' : plainNumber(input.value));
  return input;
}

/** The number in a field; NaN for what it doesn't take. */
export function numberIn(input: HTMLInputElement) {
  const wanted = fields.get(input) ?? {};
  if (whatIsWrong(input.value, wanted)) return Number.NaN;
  return input.value.trim() ? readNumber(input.value) : (wanted.empty ?? Number.NaN);
}

/**
 * Whether a field, or one of those within a part of the page, holds what it doesn't take. The player is asked beside it:
 * nothing may be sent until they have answered. `leads` takes them there, which disturbs whoever is still typing.
 */
export function isMistyped(place: Element | null | undefined, leads = true) {
  if (!place) return false;
  const inputs = fields.has(place) ? [place] : [...place.querySelectorAll('input')];
  for (const input of inputs as HTMLInputElement[]) {
    const wrong = wrongIn(input);
    if (!wrong || input.closest('[hidden]')) continue;
    askBack(input, wrong);
    if (leads) leadTo(input);
    return true;
  }
  return false;
}

/** What the player has to correct in a field, if it takes numbers. */
export function wrongIn(input: HTMLInputElement | HTMLTextAreaElement) {
  const wanted = fields.get(input);
  return wanted ? whatIsWrong(input.value, wanted) : '';
}

/** Takes back what is asked beside a field. */
const questions = new WeakMap<Element, () => void>();

function askBack(input: HTMLInputElement, wrong: string) {
  questions.get(input)?.();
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
  questions.set(input, answered);
  input.addEventListener('input', answered, { once: true });
}

/** Writes into such a field for the player, who needn't answer then what was asked about the words before. */
export function enter(input: HTMLInputElement, text: string) {
  input.value = text;
  questions.get(input)?.();
}

function leadTo(input: HTMLInputElement) {
  const fold = input.closest('details');
  if (fold) fold.open = true;
  input.focus();
  input.select();
}

function whatIsWrong(text: string, { least, most, empty, parts }: Wanted) {
  if (!text.trim() && empty !== undefined) return '';
  const number = readNumber(text);
  if (Number.isNaN(number)) return 'Write a number, like 1,500.';
  if (isUnclear(text)) return `Do you mean ${written(number)} or ${written(Math.round(1000 * number))}?`;
  if (!parts && !Number.isInteger(number)) return 'Write a whole number, like 1,500.';
  if (least === undefined && number <= 0) return 'Write a number above 0.';
  if (least !== undefined && number < least) return `The least is ${written(least)}.`;
  if (most !== undefined && number > most) return `The most is ${written(most)}.`;
  return '';
}

/** As English writes it; the page puts it into the player's language. */
export function written(number: number) {
  return number.toLocaleString('en-US', { maximumFractionDigits: 18 });
}
