/** Parts of businesses that belong to other players, who get theirs whenever rent is paid out. */
import { type Building, type Call, ending, ledger, type Player, type Reading } from '../../../define.ts';
import { payBack, playerOf } from '../debts.ts';
import { endBids } from './bids.ts';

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

async function endBidsFor(call: Call, parts: Pick<Part, 'id'>[]) {
  for (const { id } of parts) await endBids(call, 'share', id);
}

export const parts = ending({
  payOut,
  /** Partners stay when a business is sold. A new owner has invited nobody, and may have been one of them. */
  async handOver(call, { building }, owner) {
    const gone = await call.all<Part>`delete from partners
      where building = ${building} and (since is null or player = ${owner.id}) returning id`;
    await endBidsFor(call, gone);
  },
  async end(call, { building }) {
    await endBidsFor(
      call,
      await call.all<Part>`delete from partners where building = ${building} returning id`,
    );
  },
});
