/** Discounts on first shops. The city doesn't refund them, not even to later owners. */
import { buildingRefund } from '../../../../records/buildings.ts';
import type { MeRecord } from '../../../../records/city.ts';
import { type Building, type Call, ending, type Reading, recordPart } from '../../../define.ts';
import type { Point } from '../../plots/ground.ts';

export function recordDiscount(call: Call, { x, y }: Point, coins: number) {
  return call.all`insert into spared_coins select building, ${coins} from plots where x = ${x} and y = ${y}`;
}

export async function discountOn(call: Reading, { building }: Building) {
  const spared = await call.one<{
    coins: number;
  }>`select coins from spared_coins where building = ${building}`;
  return spared?.coins ?? 0;
}

export const ownSpared = recordPart(async (call, { id }) => ({
  spared: await call.all<NonNullable<MeRecord['spared']>[number]>`select x, y, coins
    from spared_coins join plots using (building) where owner = ${id}`,
}));

export const sparedCoins = ending({
  owed: async (call, building) => buildingRefund({ cost: await discountOn(call, building) }),
  end: (call, { building }) => call.all`delete from spared_coins where building = ${building}`,
});
