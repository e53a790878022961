import { korlGoods } from '../../backend/content/shops/korl-goods.ts';
import { ISLAND } from '../../records/plots.ts';
import { isReserved } from '../../records/reserved-land.ts';
import { type FarMap, XLOTS } from '../../records/worlds/far-maps/layout.ts';
import { MAX_BUILDINGS } from '../../records/worlds/far-maps/rules.ts';
import { ISLAND_SIDE, isIslandLand } from '../../records/worlds/island.ts';
import { whyNoMore } from '../../vobblehall/features/players/shop/item-row.ts';
import { XM } from '../../vobblehall/features/players/shop/korl-goods.ts';
import { buildingsOn } from '../../vobblehall/features/worlds/far-maps/card.ts';
import { xFree } from '../../vobblehall/features/worlds/far-maps/state.ts';
import { tileAt } from '../../vobblehall/map/plots/grid.ts';
import { whyNotOwn } from '../../vobblehall/map/plots/land-for-sale.ts';
import { compare } from './compare.ts';
import type { Setup, State } from './state.ts';

const island = Array.from({ length: ISLAND_SIDE ** 2 }, (_, index) => ({
  x: ISLAND + (index % ISLAND_SIDE),
  y: ISLAND + Math.floor(index / ISLAND_SIDE),
})).filter(({ x, y }) => isIslandLand(x, y) && !isReserved(x, y));

/** Some of the goods that are sold for $KORL, including those on the far maps. */
const live: Setup = async (city, { id }, { is, one }) => {
  await city.atomic(async (call) => {
    await call.all`delete from far_places`;
    const goods = korlGoods.filter(({ map, kind }) => (!map || kind === 'ride') && is(0.2));
    await call.insert(
      'korl_goods',
      goods.map(({ code }) => ({ player: id, code, at: call.now })),
    );
    const lots = XLOTS.slice(0, one([0, 2, 3, 20]));
    const place = { map: 'snow', code: 'mhotel', owner: id, worth: 1_000, at: call.now };
    await call.insert(
      'far_places',
      lots.map(({ slot }) => ({ ...place, slot })),
    );
  });
};

function landOnIsland({ plot, one }: State) {
  const free = island.filter(({ x, y }) => !tileAt(x, y));
  const near = free.filter(({ x, y }) => Math.max(Math.abs(x - plot.x), Math.abs(y - plot.y)) < 3);
  return one(near.length ? near : free);
}

compare(
  {
    async empire_korl_intent(state) {
      const { player, one, is } = state;
      if (is(0.3)) {
        const { x, y } = landOnIsland(state);
        return [whyNotOwn([{ x, y }]), { p_kind: 'land', p_x: x, p_y: y }];
      }
      XM.d = await player.empire_x_all();
      const item = one(XM.d.cat);
      const map = item.map as FarMap;
      const isBuilding = item.kind === 'bld';
      const isPlace = isBuilding || item.kind === 'mark';
      const spot = isPlace ? one(xFree(map, isBuilding ? undefined : item.code)) : undefined;
      if (isPlace && !spot) return;
      const isFull = isBuilding && buildingsOn(map) >= MAX_BUILDINGS;
      return [whyNoMore(item) || isFull, { p_kind: 'xitem', p_code: item.code, p_listing: spot?.slot }];
    },
  },
  live,
);
