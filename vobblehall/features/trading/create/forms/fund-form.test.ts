import { expect, test, vi } from 'vitest';
import { showOwnFund } from './fund-form.ts';

test('the name of the own fund follows what another device calls it, unless the player is writing one', () => {
  const field = { value: '' };
  vi.stubGlobal('document', { getElementById: (id: string) => (id === 'fundname' ? field : null) });
  const shown = (name: string) => {
    showOwnFund({ name, open: true });
    return field.value;
  };
  expect(shown('Divo Capital')).toBe('Divo Capital');
  expect(shown('Herd Capital')).toBe('Herd Capital');
  field.value = 'Third Cap';
  expect(shown('Divo Capital')).toBe('Third Cap');
});
