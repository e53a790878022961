import { type AdviserField, fieldLetters, type HqAgent, isAmount } from '../../../../records/agents/hire.ts';
import { toast } from '../../../core/message.ts';
import { handle } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber, takeNumbers } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';

const NAMES = /handle|player|name/i;

type Input = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

/**
 * Builds the form with an agent's questions. `read` returns null if an answer is missing, and tells the player which.
 */
export function formFor({ fields }: Pick<HqAgent, 'fields'>) {
  const element = el('div', 'agform');
  const inputs = fields.map((field) => {
    const input = inputFor(field);
    const name = NAMES.test(field.key) ? (ZEZO.me?.handle ?? handle()) : null;
    const prefilled = name ?? (field.key === 'coins' ? coinsToName() : '');
    // Also sets `defaultValue`, so that the dialog can be closed without a warning about typed text.
    if (prefilled) Object.assign(input, { defaultValue: prefilled, value: prefilled });
    // Fields for the player's name are filled in and hidden.
    if (!name || field.type === 'long') element.append(labelled(field, input));
    return { field, input };
  });
  return {
    element,
    read() {
      const missing = inputs.find(({ field, input }) => field.required && !input.value.trim());
      if (!missing) {
        if (inputs.some(({ input }) => reportInvalidNumber(input))) return null;
        return Object.fromEntries(inputs.map(({ field, input }) => [field.key, answerIn(field, input)]));
      }
      toast(`Fill in: ${missing.field.label}`);
      missing.input.focus();
      return null;
    },
  };
}

/** Prefills the player's balance, which agents can only read themselves if a wallet is linked. */
function coinsToName() {
  const { wallet, balance = 0 } = ZEZO.me ?? {};
  return !wallet && balance > 0 ? localNumbers(pts(balance)) : '';
}

function answerIn({ key }: AdviserField, input: Input) {
  const text = input.value.trim();
  return text && isAmount(key) ? String(numberIn(input as HTMLInputElement)) : text;
}

function inputFor({ key, type, options = [], required, placeholder = '' }: AdviserField): Input {
  if (type === 'choice') {
    const list = el('select');
    // Sets the value explicitly, as the text of an option gets translated.
    for (const option of required ? options : ['', ...options]) list.append(new Option(option, option));
    return list;
  }
  const input = el(type === 'long' ? 'textarea' : 'input');
  Object.assign(input, { placeholder, maxLength: fieldLetters[type], autocomplete: 'off' });
  if (isAmount(key)) takeNumbers(input as HTMLInputElement, required ? {} : { empty: 0 });
  return input;
}

function labelled({ label, required }: AdviserField, input: Input) {
  const field = el('label', 'cfield');
  const isStated = required || /optional/i.test(label);
  field.append(el('span', null, isStated ? label : `${label} (optional)`), input);
  return field;
}
