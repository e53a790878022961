/** The arcade's free wheel and its slot machine, for city coins. */
import { dayOf } from '../../../records/day.ts';
import {
  type ArcadeMe,
  type Reels,
  reel,
  type SlotSpin,
  slotPays,
  slotStakes,
  type WheelSpin,
  wheel,
} from '../../../records/leisure/arcade.ts';
import { dailyOf } from '../../city/earning/daily-reward.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { int, ledger, need, proc, reads, recordPart } from '../../define.ts';
import { bellWaits } from '../money/wall-street.ts';
import { xpForGame } from '../players/levels/experience.ts';
import { activityOf, countActivity } from './activities.ts';
import { drawKey } from './chance.ts';
import { lineOf } from './fishing.ts';
import { moveFood } from './pantry.ts';
import { bestCar } from './races.ts';

/** Bets at the slot machine don't count as income or for the weekly race. */
export const arcadeCoins = ledger({ wheel: { income: 'rent' }, slots: { paidFor: 'playArcade' } });

export const empire_arcade_me = reads({}, async (call): Promise<ArcadeMe> => {
  const me = await call.me();
  const timesToday = async (game: string) => (await activityOf(call, me, game)).times;
  const car = await bestCar(call, me);
  return {
    wheel: (await timesToday('wheel')) > 0,
    spins: await timesToday('slots'),
    car: car ? { code: car.code, name: car.name } : null,
    races: await timesToday('races'),
    golf: (await timesToday('golf')) > 0,
    day: dayOf(call.now),
  };
});

/** Screens with something free to do now. Their tiles show it. */
export const freeTries = recordPart(async (call, me) => {
  const { next_cast } = await lineOf(call, me);
  const waits = {
    earn: !(await dailyOf(call, me)).claimed,
    nyse: await bellWaits(call, me),
    arcade: !(await activityOf(call, me, 'wheel')).times,
    golf: !(await activityOf(call, me, 'golf')).times,
    fish: !next_cast || Date.parse(next_cast) <= call.now.getTime(),
  };
  return { free: Object.entries(waits).flatMap(([screen, isFree]) => (isFree ? screen : [])) };
});

/** Returns the number of the segment, from 1, and its prize. */
export function spinWheel(): WheelSpin {
  const chances = Object.fromEntries(wheel.map(({ chance }, index) => [index, chance]));
  const index = Number(drawKey(chances));
  const { chance: _, ...prize } = wheel[index] as (typeof wheel)[number];
  return { slot: index + 1, ...prize };
}

export const empire_wheel = proc({}, async (call): Promise<WheelSpin> => {
  const me = await call.me();
  need((await countActivity(call, me, 'wheel')) === 1, 'wheel_done');
  const spin = spinWheel();
  const { coins, item, n = 0 } = spin;
  if (coins) await call.pay(me.id, coins, 'wheel');
  if (item) await moveFood(call, me.id, { [item]: n });
  await recordAction(call, me, 'playArcade');
  await xpForGame(call, me, 'wheel');
  return spin;
});

export function spinReels() {
  const reels: Reels = [drawKey(reel), drawKey(reel), drawKey(reel)];
  return { reels, mult: slotPays(reels) };
}

export const empire_slot = proc({ p_bet: int }, async (call, { p_bet: bet }): Promise<SlotSpin> => {
  const me = await call.me();
  need(slotStakes.stakes.includes(bet), 'bad_bet');
  const spins = await countActivity(call, me, 'slots');
  need(spins <= slotStakes.aDay, 'arcade_limit');
  await call.pay(me.id, -bet, 'slots');
  const { reels, mult } = spinReels();
  const win = mult * bet;
  if (win) await call.pay(me.id, win, 'slots');
  await recordAction(call, me, 'playArcade');
  await xpForGame(call, me, 'slots');
  return { reels, left: slotStakes.aDay - spins, win, mult };
});
