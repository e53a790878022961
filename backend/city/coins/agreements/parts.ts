/** Parts of businesses that belong to other players, who get theirs whenever rent is paid out. */
import { type Building, type Call, ledger, type Player, type Reading } from '../../../define.ts';
import { payBack, playerOf } from '../debts.ts';
import { isBeingPaid } from './bids.ts';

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

/** What notices of a part belong to, from the invitation on. */
export function aboutPart(id: number) {
  return `part ${id}`;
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
