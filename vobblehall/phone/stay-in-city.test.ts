import { afterEach, expect, test, vi } from 'vitest';
import { leaveTab, openOutside } from './stay-in-city.ts';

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

test.each([
  ['#create?pane=fund', '#create?pane=fund'],
  // The address is already that of the city.
  ['#city', '#create'],
])('pages missing in the phone game open in the browser: from %s at %s', (hash, place) => {
  const openUrl = vi.fn();
  vi.stubGlobal('DeduVevu', { openUrl });
  vi.stubGlobal('SETTINGS', { siteAddress: 'https://korlan.test' });
  vi.stubGlobal('location', { hash });
  // Going back changes the address immediately.
  vi.stubGlobal('korlGo', () => Object.assign(location, { hash: '#city' }));
  openOutside('create');
  expect(openUrl).toHaveBeenCalledWith(`https://korlan.test/vobblehall/${place}`);
});
