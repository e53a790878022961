/** Street races of a player's best car against three of the city's drivers. */
import { randomInt } from 'node:crypto';
import { type Race, raceRules } from '../../../records/leisure/races.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { vehicles } from '../../city/economy/vehicles.ts';
import { raceTimes, rivals, winsWith } from '../../content/leisure/races.ts';
import { int, ledger, need, type Player, proc, type Reading } from '../../define.ts';
import { xpForGame } from '../players/levels/experience.ts';
import { countActivity } from './activities.ts';
import { drawKey } from './chance.ts';

export const raceCoins = ledger({ race: { paidFor: 'race' } });

/** The player's car that wins the most races. */
export async function bestCar(call: Reading, { id }: Player) {
  const owned = await call.all<{ model: string }>`select distinct model from vehicles where owner = ${id}`;
  const racers = vehicles.filter(({ code }) => winsWith[code] && owned.some(({ model }) => model === code));
  return racers.sort((one, other) => (winsWith[other.code] ?? 0) - (winsWith[one.code] ?? 0))[0];
}

/** Draws the place of a car, from 1 to 4. */
export function placeWith(car: string) {
  const wins = winsWith[car] ?? 0;
  // Multiplied by three, as the other places share the rest equally, and chances have to be whole numbers.
  const others = 100 - wins;
  return Number(drawKey({ 1: 3 * wins, 2: others, 3: others, 4: others }));
}

/** The times of all cars, starting with the player's. The first and the last place are always the same time apart. */
function timesFor(place: number) {
  const { first, last } = raceTimes;
  const between = [randomInt(first + 2, last - 5), randomInt(last - 4, last - 1)];
  const times = [first, ...between, last];
  const [own = last] = times.splice(place - 1, 1);
  return [own, ...shuffled(times)];
}

function shuffled<One>(all: readonly One[]) {
  const left = [...all];
  return all.flatMap(() => left.splice(randomInt(left.length), 1));
}

export const empire_race = proc({ p_bet: int }, async (call, { p_bet: bet }): Promise<Race> => {
  const me = await call.me();
  const car = await bestCar(call, me);
  need(car, 'need_car');
  need(raceRules.stakes.includes(bet), 'bad_bet');
  need((await countActivity(call, me, 'races')) <= raceRules.aDay, 'arcade_limit');
  await call.pay(me.id, -bet, 'race');
  const pos = placeWith(car.code);
  const win = Math.round(bet * (raceRules.pays[pos - 1] ?? 0));
  if (win) await call.pay(me.id, win, 'race');
  await recordAction(call, me, 'race');
  await xpForGame(call, me, 'race');
  return { times: timesFor(pos), rivals: shuffled(rivals).slice(0, 3), pos, win };
});
