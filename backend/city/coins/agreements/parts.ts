/** Parts of businesses that belong to other players, who get theirs whenever rent is paid out. */
import { buildingRefund } from '../../../../records/buildings.ts';
import { type Building, type Call, ending, ledger, type Player, type Reading } from '../../../define.ts';
import { itemByCode } from '../../economy/catalogue.ts';
import { owe, payBack, playerOf } from '../debts.ts';
import { endBids, isBeingPaid } from './bids.ts';
import { sparedOn } from './spared-coins.ts';

export const sharedRent = ledger({ 'shared rent': { income: 'rent' } });

export interface Part {
  id: number;
  building: number;
  player: string;
  /** Of the rent, in per cent. */
  pct: number;
  /** What the partner has paid for it, and gets back. */
  price: number;
  earned: number;
}

/** What others own of a player's businesses. */
export function partsWith(call: Reading, owner: Player) {
  return call.all<Part>`select id, building, player, pct, price, partners.earned
    from partners join plots using (building)
    where owner = ${owner.id} and since is not null`;
}

/** Whether somebody is paying a partner, or this one, for a part of a business: it must be there until then. */
export async function isPartBeingPaid(call: Reading, { building }: Building, partner?: Player) {
  const parts = await call.all<Part>`select id from partners
    where building = ${building} and player = coalesce(${partner?.id ?? null}, player)`;
  for (const { id } of parts) if (await isBeingPaid(call, 'share', id)) return true;
  return false;
}

/** Gives partners what is theirs of some rent. Fractions wait: else whoever collects every minute would keep all of it. */
export async function payPartners(call: Call, owner: Player, rent: number, parts: Part[]) {
  for (const { id, player, pct, earned } of parts) {
    const all = earned + (rent * pct) / 100;
    await call.all`update partners set earned = ${all} where id = ${id}`;
    const coins = Math.floor(all) - Math.floor(earned);
    if (coins) await payBack(call, await playerOf(call, player), owner, coins, 'shared rent');
  }
}

/** Gives the partners of a building their price back, out of `most` coins, and tells what that took. */
async function payOut(call: Call, { building, owner }: Building, most: number) {
  const parts = await call.all<Part>`select * from partners
    where building = ${building} and since is not null order by since, id`;
  let paid = 0;
  for (const { player, price } of parts) {
    const coins = Math.min(price, most - paid);
    await payBack(call, await playerOf(call, player), await playerOf(call, owner), coins, 'part paid back');
    paid += coins;
  }
  return paid;
}

/**
 * A new owner gives partners back no more than the city gives for the business. The rest is for the last one to pay, who
 * has had it. Nobody waits for coins who is in debt.
 */
async function settle(call: Call, business: Building) {
  const parts = await call.all<Part>`select * from partners
    where building = ${business.building} and since is not null order by since, id`;
  const cost = (itemByCode.get(business.item)?.cost ?? 0) - (await sparedOn(call, business));
  let left = buildingRefund({ cost });
  for (const { id, player, price } of parts) {
    const kept = Math.min(price, left);
    left -= kept;
    const partner = await playerOf(call, player);
    if (kept === price || partner.balance < 0) continue;
    const rest = price - kept;
    await call.all`update partners set price = ${kept}, bought_for = bought_for - ${rest}::bigint where id = ${id}`;
    await owe(call, partner, await playerOf(call, business.owner), rest);
  }
}

async function endBidsFor(call: Call, parts: Pick<Part, 'id'>[]) {
  for (const { id } of parts) await endBids(call, 'share', id);
}

export const parts = ending({
  payOut,
  /** Partners stay when a business is sold. A new owner has invited nobody, and may have been one of them. */
  async handOver(call, business, owner) {
    const gone = await call.all<Part>`delete from partners
      where building = ${business.building} and (since is null or player = ${owner.id}) returning id`;
    await endBidsFor(call, gone);
    await settle(call, business);
  },
  async end(call, { building }) {
    await endBidsFor(
      call,
      await call.all<Part>`delete from partners where building = ${building} returning id`,
    );
  },
});
