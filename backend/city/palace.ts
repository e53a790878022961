/** The palace that a player has put up, and what it brings. */
import { PALACE } from '../../records/wallet/deeds.ts';
import { type Call, type Player, type Reading, rentBonus } from '../define.ts';
import { closeTill } from './coins/rents.ts';
import { palaceFactor } from './economy/rent.ts';
import { parkOf, recount } from './park/parks.ts';
import type { BuiltPlot } from './plots/buildings.ts';
import { takeDown } from './plots/take-down.ts';

/** One that still stands in the city, as all did before there were parks. */
export function palaceInCity(call: Reading, { id }: Player) {
  return call.one<BuiltPlot>`select * from plots where owner = ${id} and item = ${PALACE}`;
}

export async function palaceInPark(call: Reading, { id }: Player) {
  return Boolean(await call.one`select id from park_items where owner = ${id} and code = ${PALACE}`);
}

/** What the palace multiplies its owner's income by. */
export async function palaceBoost(call: Reading, owner: Player) {
  return palaceFactor((await palaceInPark(call, owner)) || Boolean(await palaceInCity(call, owner)));
}

/** What of some income the palace has added to it. */
export async function fromPalace(call: Reading, owner: Player, income: number) {
  return income - Math.ceil(income / (await palaceBoost(call, owner)));
}

export const palaceRent = rentBonus({
  factor: palaceBoost,
  isBought: true,
  // Contests don't count that part.
  apart: { kind: 'palace', of: fromPalace },
});

/** Takes down what belongs to somebody else by now. */
export async function settlePalaces(call: Call) {
  const losers = await call.all<Player>`select * from players where id in (
      select owner from plots where item = ${PALACE} union all select owner from park_items where code = ${PALACE}
    ) and not exists (
      select from tokens join wallets on address = holder where contract = 'palaces' and player = players.id
    )`;
  // What the shops have earned until now, or one palace would lift the rents of many for the same days.
  for (const loser of losers) await closeTill(call, loser);
  const lost = await call.all<BuiltPlot>`select * from plots where item = ${PALACE} and not exists
    (select from tokens join wallets on address = holder where contract = 'palaces' and player = plots.owner)`;
  for (const palace of lost) await takeDown(call, palace);
  const gone = await call.all<{ id: string }>`delete from park_items where code = ${PALACE} and not exists
    (select from tokens join wallets on address = holder where contract = 'palaces' and player = park_items.owner)
    returning owner as id`;
  for (const owner of gone) {
    const park = await parkOf(call, owner);
    if (park) await recount(call, park);
  }
}
