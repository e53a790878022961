import { afterEach, expect, test, vi } from 'vitest';
import { leaveTab } from './stay-in-city.ts';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['leads from the clans to the city', 'clans', null, true],
  ['closes a question over them first', 'clans', 'a question', false],
  ['stays in the city', 'zezo', null, false],
])("a phone's way back %s", (_, tab, above, leads) => {
  const korlGo = vi.fn();
  vi.stubGlobal('korlGo', korlGo);
  vi.stubGlobal('document', { body: { dataset: { tab } }, querySelector: () => above });
  expect(leaveTab()).toBe(leads);
  expect(korlGo).toHaveBeenCalledTimes(Number(leads));
});
