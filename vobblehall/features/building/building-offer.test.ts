import { expect, test, vi } from 'vitest';
import type { CatalogItem } from '../../../records/city.ts';
import { openCity, plot } from '../../map/sync/city-for-tests.ts';

const confetti = vi.hoisted(() => vi.fn());
vi.mock('../../core/confetti.ts', () => ({ confetti }));
vi.mock('../../shared/ask.ts', () => ({ ask: async () => true }));
vi.mock('../../panel/item-tile.ts', () => ({ itemTile: (_: object, press: () => void) => ({ press }) }));
vi.mock('../../panel/scrolling/scroll-into-view.ts', () => ({ scrollToCard() {}, scrollToScreen() {} }));

test.each([
  ['sees the next step on Home', { x: 8, y: 8 }, 'emp'],
  ['stays in the catalogue after selecting another plot', { x: 8, y: 10 }, 'build'],
])('a player who has built a first shop %s', async (_, goesTo, screen) => {
  const shop = { code: 'lemonade', name: 'Lemonade Stand', kind: 'biz', cost: 5000 } as CatalogItem;
  const { ZEZO, zezoLoad } = await openCity({
    player: '@Anna',
    answers: {
      empire_items: [shop],
      empire_map: [plot(8, 8), plot(8, 10)],
      empire_build: () => {
        ZEZO.sel = goesTo;
        return {};
      },
    },
  });
  const { buildingTile } = await import('./building-offer.ts');
  const { V3P } = await import('../../panel/screens.ts');
  V3P.build = () => {};
  await zezoLoad();
  Object.assign(ZEZO, { sel: { x: 8, y: 8 }, tabv: 'build' });
  confetti.mockClear();
  (buildingTile(shop, null) as unknown as { press(): void }).press();
  await vi.waitFor(() => expect(confetti).toHaveBeenCalled(), 10_000);
  expect(ZEZO.tabv).toBe(screen);
});
