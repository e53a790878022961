import { whyNotBuy } from '../../../records/land/land-sale.ts';
import { blockOf, DT, maybePlaza, WAR } from '../../../records/plots.ts';
import { type Call, ledger, need, Refused } from '../../define.ts';
import { FIRST_SHOP } from '../economy/catalogue.ts';
import { type Point, worthOfLand } from '../plots/ground.ts';
import { topUpBalance } from '../savings.ts';
import { pricesOf, type Register } from './land-register.ts';

export const landCoins = ledger({ land: { paidFor: 'buyLand' } });

/** Sells all plots or none. `parcel` is the side of the square that they form. */
export async function sellLand(call: Call, points: Point[], register: Register, parcel?: number) {
  const refusal = whyNotBuy(points, register);
  if (refusal) throw new Refused(refusal);
  const owner = register.buyer.id;
  const prices = pricesOf(points, register, parcel);
  const deeds = points.map((point, index) => ({ ...point, land: worthOfLand(point), paid: prices[index] }));
  const price = prices.reduce((sum, each) => sum + each, 0);
  // The price of a first plot also depends on savings and agents' money.
  if (!register.own.length) await topUpBalance(call, owner, price + FIRST_SHOP);
  await call.pay(owner, -price, 'land');
  const sold = await call.all`insert into plots (x, y, owner, land, paid)
    select x, y, ${owner}, land, paid
    from json_to_recordset(${JSON.stringify(deeds)}) as deeds (x int, y int, land bigint, paid bigint)
    on conflict do nothing returning x`;
  need(sold.length === points.length, 'tile_taken');
  return price;
}

/** Makes the block the district of the buyer's clan. */
export async function claimBlock(call: Call, { x, y }: Point, { buyer, districts, takenIn }: Register) {
  const block = blockOf(x, y);
  need(buyer.clan, 'no_clan');
  need(block !== DT, 'downtown_is_open');
  need(!WAR.includes(block), 'war_block');
  need(!districts.has(block), 'district_taken');
  need(![...districts.values()].includes(buyer.clan), 'clan_has_district');
  need(!takenIn(block), 'block_not_empty');
  need(!maybePlaza(x, y), 'not_buildable');
  await call.all`update clans set block = ${block} where id = ${buyer.clan}`;
}
