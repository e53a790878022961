import { expect, test, vi } from 'vitest';
import { toast, toastToKeep } from './message.ts';

test('what matters can be read for its full time, and holds up no other message', () => {
  vi.useFakeTimers();
  const line = { textContent: '' };
  vi.stubGlobal('document', { getElementById: (id: string) => (id === 'toasttxt' ? line : null) });
  toastToKeep('Not enough coins.');
  toast('+40 XP');
  vi.advanceTimersByTime(1200);
  expect(line.textContent).toBe('Not enough coins.\n+40 XP');
  vi.advanceTimersByTime(3000);
  toast('A new day');
  expect(line.textContent).toBe('A new day');
});
