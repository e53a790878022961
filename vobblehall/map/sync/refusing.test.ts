import { expect, test, vi } from 'vitest';
import { toast, toastToKeep } from '../../core/message.ts';
import { refuse, waysOn } from './refusing.ts';

test('why something was refused stays above what follows, also where the page knows more than the city', () => {
  waysOn.no_coins = () => ({ said: 'Not enough coins. 300 ¢ wait for you.' });
  vi.useFakeTimers();
  const line = { textContent: '' };
  vi.stubGlobal('document', { getElementById: (id: string) => (id === 'toasttxt' ? line : null) });
  refuse('no_coins', 'Not enough coins.', toastToKeep);
  toast('+40 XP');
  vi.advanceTimersByTime(1200);
  expect(line.textContent).toBe('Not enough coins. 300 ¢ wait for you.\n+40 XP');
});
