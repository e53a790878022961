/** Parts of businesses that belong to other players. */
import { type Building, type Call, ledger, type Player, type Reading } from '../../../define.ts';
import { payLender, playerOf } from '../debts.ts';
import { isBeingPaid } from './bids.ts';

export const sharedRent = ledger({ 'shared rent': { income: 'rent' } });

export interface Partnership {
  id: number;
  building: number;
  player: string;
  /** Per cent of the rent. */
  pct: number;
  /** The partner's payment, which they get back in the end. */
  price: number;
  earned: number;
}

/** The subject of notices about a part. */
export function aboutPart(id: number) {
  return `part ${id}`;
}

export function partsWith(call: Reading, owner: Player) {
  return call.all<Partnership>`select id, building, player, pct, price, partners.earned
    from partners join plots using (building)
    where owner = ${owner.id} and since is not null`;
}

/** Whether a player is paying for a part of this business, which can't be removed until then. */
export async function isPartBeingPaid(call: Reading, { building }: Building, partner?: Player) {
  const parts = await call.all<Partnership>`select id from partners
    where building = ${building} and player = coalesce(${partner?.id ?? null}, player)`;
  for (const { id } of parts) if (await isBeingPaid(call, 'share', id)) return true;
  return false;
}

/** Keeps fractions for the next time, as owners who collect every minute would never have to share otherwise. */
export async function payPartners(call: Call, owner: Player, rent: number, parts: Partnership[]) {
  for (const { id, player, pct, earned } of parts) {
    const all = earned + (rent * pct) / 100;
    await call.all`update partners set earned = ${all} where id = ${id}`;
    const coins = Math.floor(all) - Math.floor(earned);
    if (coins) await payLender(call, await playerOf(call, player), owner, coins, 'shared rent');
  }
}
