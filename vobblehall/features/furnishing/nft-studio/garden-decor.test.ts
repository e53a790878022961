/*
 * Checks that decorate asks before it replaces a piece it didn't know of. The home passed in has
 * an empty garden, while the village that is read again holds a swan on the same spot.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { OwnedNft } from '../../../../records/furnishing/nft-studio.ts';
import type { VillageHome } from '../../../../records/worlds/village/village.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.unstubAllGlobals();
});

// Closing the question must send nothing, while keeping this device's version must send edition 2,
// the owl.
test.each([
  [null, []],
  ['here', [2]],
])('asks before replacing a piece that another device has put up: %s', async (choice, put) => {
  const askChoice = vi.fn(async () => choice);
  vi.doMock('../../../shared/ask.ts', () => ({ askChoice }));
  const sent: unknown[] = [];
  const home = { id: 4, mine: true, deco: [] as unknown[] } as VillageHome;
  const swan = { s: 1, nft: 1, name: 'Swan', serial: 1 };
  await openCity({
    player: '@Anna',
    answers: {
      empire_village: [{ ...home, deco: [swan] }],
      empire_gdeco_set: ({ p_nft }: { p_nft: number }) => sent.push(p_nft),
    },
  });
  // Imported only now, as vi.doMock affects just the imports that come after it.
  const { decorate } = await import('./garden-decor.ts');
  await decorate(home, 1, { id: 2, name: 'Owl', serial: 3 } as OwnedNft);
  expect(askChoice.mock.calls).toMatchObject([[{}, [{ words: 'Owl #3' }, { words: 'Swan #1' }]]]);
  expect(sent).toEqual(put);
});
