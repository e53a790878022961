/** The palace that a player has put on their land, and what it brings. */
import { PALACE } from '../../records/wallet/deeds.ts';
import type { Call, Player, Reading } from '../define.ts';
import type { BuiltPlot } from './buildings.ts';
import { palaceFactor } from './economy/rent.ts';
import { takeDown } from './take-down.ts';

export function palaceOf(call: Reading, { id }: Player) {
  return call.one<BuiltPlot>`select * from plots where owner = ${id} and item = ${PALACE}`;
}

/** Pays what land and maps bring. Which part of it the palace has added is noted apart: contests don't count that. */
export async function payIncome(call: Call, player: Player, amount: number, kind: string) {
  const stands = Boolean(await palaceOf(call, player));
  const plain = Math.ceil(amount / palaceFactor(stands));
  await call.pay(player.id, plain, kind);
  if (amount > plain) await call.pay(player.id, amount - plain, 'palace');
}

/** Takes down what belongs to somebody else by now. */
export async function settlePalaces(call: Call) {
  const lost = await call.all<BuiltPlot>`select * from plots where item = ${PALACE} and not exists
    (select from tokens join wallets on address = holder where contract = 'palaces' and player = plots.owner)`;
  for (const palace of lost) await takeDown(call, palace);
}
