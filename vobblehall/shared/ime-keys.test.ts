import { expect, test, vi } from 'vitest';
import { sendByEnter } from './ime-keys.ts';

test.each([
  ['sends what is written', { keyCode: 13 }, 1],
  ['with Shift begins the next line', { keyCode: 13, shiftKey: true }, 0],
  ['only ends a word that is being chosen', { keyCode: 229, isComposing: true }, 0],
  ['does no more in Safari, where that word has ended before', { keyCode: 229 }, 0],
])('Enter %s', (_, more, times) => {
  const requestSubmit = vi.fn();
  const field = { form: { requestSubmit } } as unknown as HTMLTextAreaElement;
  sendByEnter(field);
  field.onkeydown?.({ key: 'Enter', preventDefault() {}, ...more } as KeyboardEvent);
  expect(requestSubmit).toHaveBeenCalledTimes(times);
});
