/*
 * Checks when the field for the fund's name may be overwritten by the stored name. Plain objects
 * stand in for the field and the document, so no browser is needed. The last saved name is kept in
 * the module and carries over from one test to the next.
 */
import { expect, test, vi } from 'vitest';
import { once } from '../../../../core/backend.ts';
import { formOf, inputOf } from './form.ts';
import { forgetOwnFund, fundForm, showOwnFund } from './fund-form.ts';

vi.mock('../../../../core/backend.ts', () => ({ once: vi.fn() }));
vi.mock('../../../../panel/kit.ts', () => ({ v3Btn: () => ({}) }));
vi.mock('../../who-plays.ts', () => ({ player: () => ({}) }));
vi.mock('../send.ts', () => ({}));
vi.mock('./form.ts', () => ({ formOf: vi.fn(), fieldOf() {}, inputOf: vi.fn() }));

test("the fund's name follows other devices, unless the player is typing", () => {
  const field = { value: '', defaultValue: '' };
  vi.stubGlobal('document', { getElementById: (id: string) => (id === 'fundname' ? field : null) });
  const nameAfter = (name: string) => {
    showOwnFund({ name, open: true });
    return field.value;
  };
  expect(nameAfter('Divo Capital')).toBe('Divo Capital');
  expect(nameAfter('Herd Capital')).toBe('Herd Capital');
  // This differs from the saved name, Herd Capital, so it counts as the player's text and must
  // survive.
  field.value = 'Third Cap';
  expect(nameAfter('Divo Capital')).toBe('Third Cap');
  // An empty field accepts the stored name again, which `forgetOwnFund` then clears because it
  // equals the saved one.
  field.value = '';
  nameAfter('Divo Capital');
  forgetOwnFund();
  expect(field, 'nothing is written there').toEqual({ value: '', defaultValue: '' });
});

test("text typed while the fund's name is being saved isn't lost", async () => {
  const field = { value: 'Herd Capital' } as HTMLInputElement;
  vi.stubGlobal('document', {
    getElementById: (id: string) => (id === 'fundname' ? field : null),
    createElement: () => ({}),
  });
  vi.mocked(inputOf).mockReturnValue(field);
  // Changes the field during the request, after `send` has read the name.
  vi.mocked(once).mockImplementation(async () => {
    field.value = 'Herd Capital & C';
  });
  fundForm();
  // The fifth argument of `formOf` holds the form's `send`.
  await vi.mocked(formOf).mock.lastCall?.[4].send();
  showOwnFund({ name: 'Herd Capital', open: true });
  expect(field.value).toBe('Herd Capital & C');
});
