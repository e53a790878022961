import { expect, test } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

const morning = Date.parse('2027-01-31T07:00Z');

test.each([
  ['this device', '2027-01-30T18:00Z', morning],
  ['another one', '2027-01-31T18:00Z', Date.parse('2027-01-31T18:00Z')],
  ['this device, before they logged out and in again', '2027-01-31T07:02Z', morning],
])('the player was last here on %s', async (_, elsewhere_at, at) => {
  const store = { 'korl-city-last': { '@anna': { at: morning, near: [] } } };
  const answers = { empire_me: { ...anna, elsewhere_at } };
  const { zezoLoad } = await openCity({ player: '@anna', store, answers });
  await zezoLoad();
  const { lastHere } = await import('./last-seen.ts');
  expect(lastHere()).toBe(at);
});
