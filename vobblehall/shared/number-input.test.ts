import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type NumberRules, numberIn, reportInvalidNumber, setText, takeNumbers } from './number-input.ts';

/** The messages shown beside the field. */
let questions: { textContent: string }[];

beforeEach(() => {
  questions = [];
  const question = () => {
    const element = { textContent: '', remove: () => questions.splice(questions.indexOf(element), 1) };
    return element;
  };
  vi.stubGlobal('document', { createElement: question });
});
afterEach(() => vi.unstubAllGlobals());

function fieldWith(value: string, rules: NumberRules) {
  const place = {
    querySelector: () => null,
    append: (question: (typeof questions)[0]) => questions.push(question),
  };
  return takeNumbers(
    Object.assign(new EventTarget(), {
      ...{ value, ariaInvalid: 'false', classList: { toggle() {} }, focus() {}, select() {} },
      closest: (selector: string) => (selector === '.cfield' ? place : null),
    }) as unknown as HTMLInputElement,
    rules,
  );
}

test.each([
  ['2.010', { parts: true }, 'Do you mean 2.01 or 2,010?'],
  ['12.5', {}, 'Write a whole number, like 1,500.'],
  ['', {}, 'Write a number, like 1,500.'],
  ['0', { empty: 0 }, 'Write a number above 0.'],
  ['20', { least: 1, most: 10 }, 'The most is 10.'],
])('a field asks about "%s", until a button fills in a number', (value, rules, question) => {
  const field = fieldWith(value, rules);
  expect([reportInvalidNumber(field), numberIn(field)]).toEqual([true, Number.NaN]);
  expect(questions.map(({ textContent }) => textContent)).toEqual([question]);
  setText(field, '5');
  expect([reportInvalidNumber(field), numberIn(field), field.ariaInvalid]).toEqual([false, 5, 'false']);
  expect(questions).toEqual([]);
});
