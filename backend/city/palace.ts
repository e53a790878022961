/** The palace that a player has put on their land, and what it brings. */
import { PALACE } from '../../records/wallet/deeds.ts';
import { type Call, type Player, type Reading, rentBonus } from '../define.ts';
import type { BuiltPlot } from './buildings.ts';
import { palaceFactor } from './economy/rent.ts';
import { takeDown } from './take-down.ts';

export function palaceOf(call: Reading, { id }: Player) {
  return call.one<BuiltPlot>`select * from plots where owner = ${id} and item = ${PALACE}`;
}

/** What the palace multiplies its owner's income by. */
export async function palaceBoost(call: Reading, owner: Player) {
  const palace = await call.one`select item from plots where owner = ${owner.id} and item = ${PALACE}`;
  return palaceFactor(Boolean(palace));
}

export const palaceRent = rentBonus({
  factor: palaceBoost,
  isBought: true,
  // Contests don't count that part.
  apart: {
    kind: 'palace',
    of: async (call, owner, income) => income - Math.ceil(income / (await palaceBoost(call, owner))),
  },
});

/** Takes down what belongs to somebody else by now. */
export async function settlePalaces(call: Call) {
  const lost = await call.all<BuiltPlot>`select * from plots where item = ${PALACE} and not exists
    (select from tokens join wallets on address = holder where contract = 'palaces' and player = plots.owner)`;
  for (const palace of lost) await takeDown(call, palace);
}
