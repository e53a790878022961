import { PALACE } from '../../records/wallet/deeds.ts';
import { type Call, type Player, type Reading, rentBonus } from '../define.ts';
import { payIncome } from './coins/income.ts';
import { payOutRent } from './coins/rents.ts';
import { countForRace } from './contests/race.ts';
import { palaceFactor } from './economy/rent.ts';
import { countEarned, type Park, parkOf, playedInTill, uncollected, updatePark } from './park/parks.ts';
import type { BuiltPlot } from './plots/buildings.ts';
import { takeDown } from './plots/take-down.ts';

/** A palace on a city plot, from before players had parks. */
export function palaceInCity(call: Reading, { id }: Player) {
  return call.one<BuiltPlot>`select * from plots where owner = ${id} and item = ${PALACE}`;
}

export async function palaceInPark(call: Reading, { id }: Player) {
  return Boolean(await call.one`select id from park_items where owner = ${id} and code = ${PALACE}`);
}

/** The factor on the owner's income; 1 without a palace. */
export async function palaceBoost(call: Reading, owner: Player) {
  return palaceFactor((await palaceInPark(call, owner)) || Boolean(await palaceInCity(call, owner)));
}

/** Uncollected income in whole coins, with the palace's bonus. */
export async function uncollectedInPark(call: Reading, owner: Player, park?: Park) {
  return park
    ? Math.floor(Math.floor(uncollected(park, call.now).coins) * (await palaceBoost(call, owner)))
    : 0;
}

/** Call this before a palace appears or disappears, too, or it would raise several owners' income for the same days. */
export async function payOutPark(call: Call, owner: Player) {
  const park = await parkOf(call, owner);
  const amount = await uncollectedInPark(call, owner, park);
  if (!park || !amount) return 0;
  const income = uncollected(park, call.now);
  await updatePark(call, park, park.fee, { coins: income.coins % 1, played: income.played % 1 });
  await payIncome(call, owner, amount, 'park');
  await countForRace(call, owner.id, { played: playedInTill(park, call.now) });
  await countEarned(call, owner, amount);
  return amount;
}

/** The part of an income that the palace has added. */
export async function palacePart(call: Reading, owner: Player, income: number) {
  return income - Math.ceil(income / (await palaceBoost(call, owner)));
}

export const palaceRent = rentBonus({
  factor: palaceBoost,
  isBought: true,
  // Recorded separately, as contests don't count this part.
  apart: { kind: 'palace', of: palacePart },
});

/** Removes the palaces of players who no longer hold the token. */
export async function settlePalaces(call: Call) {
  const losers = await call.all<Player>`select * from players where id in (
      select owner from plots where item = ${PALACE} union all select owner from park_items where code = ${PALACE}
    ) and not exists (
      select from tokens join wallets on address = holder where contract = 'palaces' and player = players.id
    )`;
  // Pay out first, or the next owner's palace would raise income for the same days again.
  for (const loser of losers) {
    await payOutRent(call, loser);
    await payOutPark(call, loser);
  }
  const lostPalaces = await call.all<BuiltPlot>`select * from plots where item = ${PALACE} and not exists
    (select from tokens join wallets on address = holder where contract = 'palaces' and player = plots.owner)`;
  for (const palace of lostPalaces) await takeDown(call, palace);
  const owners = await call.all<{ id: string }>`delete from park_items where code = ${PALACE} and not exists
    (select from tokens join wallets on address = holder where contract = 'palaces' and player = park_items.owner)
    returning owner as id`;
  for (const owner of owners) {
    const park = await parkOf(call, owner);
    if (park) await updatePark(call, park);
  }
}
