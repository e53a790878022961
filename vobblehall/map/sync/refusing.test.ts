import { expect, test, vi } from 'vitest';
import { toast, toastImportant } from '../../core/message.ts';
import { refuse, solutions } from './refusing.ts';

test('the reason for a refusal stays above later messages', () => {
  solutions.no_coins = () => ({ message: 'Not enough coins. 300 ¢ wait for you.' });
  vi.useFakeTimers();
  const lines: string[] = [];
  const text = {
    replaceChildren: (...elements: HTMLElement[]) =>
      lines.push(...elements.map(({ textContent }) => textContent)),
  };
  vi.stubGlobal('document', {
    getElementById: (id: string) => (id === 'toasttxt' ? text : null),
    createElement: () => ({}),
  });
  refuse('no_coins', 'Not enough coins.', toastImportant);
  toast('+40 XP');
  vi.advanceTimersByTime(1200);
  expect(lines).toEqual(['Not enough coins. 300 ¢ wait for you.', '+40 XP']);
});
