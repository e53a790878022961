import { expect, test } from 'vitest';
import type { PlotTile } from '../../../records/city.ts';
import { surroundingsOf } from '../../../records/surroundings.ts';
import { advCalc } from '../../../vobblehall/features/building/advisor-rules.ts';
import { ZEZO } from '../../../vobblehall/map/state.ts';
import { catalogue, itemByCode } from '../../city/economy/catalogue.ts';
import { buildingsAround } from '../../city/plots/surroundings.ts';
import { testCity } from '../../testing/city.ts';

const city = testCity();

test('the advisor uses the same factors as the rent, also for large shops', async () => {
  ZEZO.byCode = Object.fromEntries(catalogue.map((item) => [item.code, item]));
  const tiles = await city.atomic((call) => call.all<PlotTile>`select * from page.empire_map`);
  const shops = tiles
    .flatMap((tile) => {
      const item = itemByCode.get(tile.item ?? '');
      return item?.kind === 'biz' && !tile.damaged_at ? [{ tile, item }] : [];
    })
    .sort((a, b) => b.item.size - a.item.size);
  const large = shops.slice(0, 5);
  const small = shops.filter(({ item }) => item.size === 1);
  const ten = [
    ...large,
    ...[0, 1, 2, 3, 4].flatMap((part) => small[Math.floor((part * small.length) / 5)] ?? []),
  ];
  expect(
    ten
      .map(({ item }) => item.size)
      .slice(0, 5)
      .every((size) => size > 1),
  ).toBe(true);
  for (const { tile, item } of ten) {
    const { x, y } = tile;
    const around = await city.atomic(async (call) =>
      surroundingsOf({ x, y, item, owner: '', clan: null }, await buildingsAround(call, [tile])),
    );
    // Only this shop belongs to the player, so that the advisor counts nothing else.
    const alone = { ...tile, handle: '@asked' };
    ZEZO.map = Object.fromEntries(tiles.map((each) => [`${each.x},${each.y}`, each === tile ? alone : each]));
    const served = (service: 'police' | 'fire' | 'hospital' | 'school' | 'transit') =>
      Number(around.services.has(service));
    expect({ shop: item.code, ...advCalc('@asked') }).toEqual({
      shop: item.code,
      n: 1,
      F: {
        police: served('police'),
        fire: served('fire'),
        hospital: served('hospital'),
        school: served('school'),
        transit: served('transit'),
        park: Math.min(3, around.parks) / 3,
        homes: Math.min(10, around.homes) / 10,
        pollution: Number(item.svc !== 'industry' && around.factories > 0),
      },
    });
  }
});
