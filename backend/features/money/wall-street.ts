import { dayOf } from '../../../records/day.ts';
import { type BellRing, bellPay, type WallStreet } from '../../../records/money/wall-street.ts';
import { incomeOf, topEarners } from '../../city/coins/income.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { type LastClaim, streakOf } from '../../city/earning/streaks.ts';
import { openingBell } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { ledger, need, type Player, proc, type Reading, reads } from '../../define.ts';
import { burnedSoFar } from '../wallet/burns.ts';
import { thisWeek } from './this-week.ts';

export const bellCoins = ledger({ bell: { income: 'bell' } });

async function bellOf(call: Reading, me: Player) {
  const last = await call.one<LastClaim>`select day, streak from bells where player = ${me.id}`;
  const { claimed, streak } = await streakOf(call, me, last, 'bell');
  const { perks } = await empireOf(call, me);
  return {
    bell_today: claimed,
    bell_streak: streak,
    bell_next: openingBell(Math.min(bellPay.days, streak + 1), perks.tier),
  };
}

/** Whether the player can still ring the bell today. */
export async function bellWaits(call: Reading, me: Player) {
  return !(await call.one`select from bells where player = ${me.id} and day = ${dayOf(call.now)}`);
}

export const empire_wallstreet = reads({}, async (call): Promise<WallStreet> => {
  const me = await call.signedInPlayer();
  return {
    me: me ? { ...(await bellOf(call, me)), ...(await incomeOf(call, me.id)) } : null,
    burned: await burnedSoFar(call),
    top: await topEarners(call),
    ...(await thisWeek(call)),
  };
});

/** Rings the opening bell, once a day. */
export const empire_bell_ring = proc({}, async (call): Promise<BellRing> => {
  const me = await call.me();
  const { bell_today, bell_streak, bell_next: amount } = await bellOf(call, me);
  need(!bell_today, 'bell_done');
  const streak = Math.min(bellPay.days, bell_streak + 1);
  await call.all`insert into bells values (${me.id}, ${dayOf(call.now)}, ${streak})
    on conflict (player) do update set day = excluded.day, streak = excluded.streak`;
  await call.pay(me.id, amount, 'bell');
  await recordAction(call, me, 'ringBell');
  return { amount, streak };
});
