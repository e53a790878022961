import { expect, test } from 'vitest';
import type { ClanDistrict, PlotTile } from '../../../records/city.ts';
import { land, whyNotBuy } from '../../../records/land/land-sale.ts';
import { plotKey } from '../../../records/plots.ts';
import { storeSignIn } from '../../../vobblehall/core/player.ts';
import { whyNotHere } from '../../../vobblehall/map/plots/land-for-sale.ts';
import { ZEZO } from '../../../vobblehall/map/state.ts';
import { registerFor } from '../../city/land/land-register.ts';
import type { Player } from '../../define.ts';
import { testCity } from '../../testing/city.ts';
import { enrich } from '../../testing/land.ts';

const city = testCity();

test.each([
  ['a newcomer', 0, 0],
  ['a player of level 1 with land', 0, 1],
  ['a player of level 3', 56_000, 4],
  ['a player of level 8', 420_000, 7],
])('the map shows %s exactly what the server sells them', async (_, worth, plots) => {
  const [anna] = await city.players('@Anna');
  if (worth) await enrich(city, anna, worth / 2);
  const { rows, districts } = await city.atomic(async (call) => {
    if (plots)
      await call.all`update plots set owner = ${anna.id} where (x, y) in (select x, y from plots
        where x between 24 and 30 and y between 24 and 30 limit ${plots})`;
    return {
      rows: await call.all<PlotTile>`select * from page.empire_map`,
      districts: await call.all<ClanDistrict>`select * from page.empire_district_map`,
    };
  });
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
  Object.assign(ZEZO, {
    map: Object.fromEntries(rows.map((tile) => [plotKey(tile.x, tile.y), tile])),
    dist: Object.fromEntries(districts.map((district) => [district.block, district])),
    me: await anna.empire_me(),
  });
  const free = land.filter(({ x, y }) => !ZEZO.map[plotKey(x, y)]);
  const differences = await city.atomic(async (call) => {
    const buyer = (await call.one<Player>`select * from players where id = ${anna.id}`) as Player;
    const found: object[] = [];
    for (const plot of free) {
      const refusal = whyNotHere(plot);
      const sold = whyNotBuy([plot], await registerFor(call, buyer, [plot]));
      if (refusal !== sold) found.push({ ...plot, told: refusal, sold });
    }
    return found;
  });
  expect(free.length).toBeGreaterThan(500);
  expect(free.some((plot) => !whyNotHere(plot))).toBe(true);
  expect(differences).toEqual([]);
});
