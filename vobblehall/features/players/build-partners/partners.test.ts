import { afterEach, expect, test, vi } from 'vitest';
import { openCity, plot } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('a new build partner can build at once', async () => {
  const empty = { partners: [], of: [], near: [] };
  const { answers } = await openCity({ player: '@ben', answers: { empire_partner_list: empty } });
  const { viewsChanged, recordVersion } = await import('../../../core/news/news.ts');
  recordVersion('mail', 'nothing new');
  const { install, PT, readPartners } = await import('./partners.ts');
  install();
  await readPartners();
  answers.empire_partner_list = { ...empty, of: ['@Anna'] };
  viewsChanged(new Set(['mail']));
  const reading = readPartners();
  // The same news arrives again during the request.
  viewsChanged(new Set(['mail']));
  expect(await reading).toBe(true);
  expect(PT.of).toEqual(['@Anna']);
});

test("building on a friend's plot that is for sale isn't offered", async () => {
  const partners = { partners: [], of: ['@Anna'], most: {}, near: [] };
  let add = (_card: object, _tile: object) => {};
  vi.doMock('../../land/card.ts', () => ({
    addToCard: (_: string, addition: typeof add) => (add = addition),
    refreshCard: (tile: object) => add({}, tile),
  }));
  const offerBuilding = vi.fn();
  vi.doMock('./building-for-friends.ts', () => ({ install() {}, offerBuilding }));
  await openCity({ player: '@ben', answers: { empire_partner_list: partners } });
  await (await import('./partners.ts')).readPartners();
  const { V3 } = await import('../../../map/town.ts');
  V3.list = [{ x: 40, y: 40 }] as never;
  (await import('./build-box.ts')).install();
  for (const x of [40, 41]) add({}, plot(x, 40));
  await vi.waitFor(() => expect(offerBuilding).toHaveBeenCalled());
  expect(offerBuilding.mock.calls.map(([, { x }]) => x)).toEqual([41]);
});
