import type { ClanBonus } from '../../../../records/trading/clan-bonus.ts';
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import { payOnce } from '../../../city/earning/paid-goals.ts';
import { bonusPercent, clanBonus, weekProfit } from '../../../city/economy/clan-bonus.ts';
import { establishedAmong } from '../../../city/hall/persons.ts';
import { need, type Player, proc, type Reading, reads } from '../../../define.ts';
import { valueAccounts } from './values.ts';

/** The player's clan bonus of this week, or null without a clan. */
export const empire_bonus_info = reads({}, async (call, _, { vobbleOff }) => {
  need(!vobbleOff, 'games_off');
  const me = await call.me();
  return me.clan === null ? null : bonusOf(call, me, me.clan);
});

export const empire_bonus_claim = proc({}, async (call, _, { vobbleOff }) => {
  need(!vobbleOff, 'games_off');
  const me = await call.me();
  need(me.clan !== null, 'no_clan');
  await valueAccounts(call, [me.id]);
  const { amount, pct, claimed, counts } = await bonusOf(call, me, me.clan);
  need(!claimed, 'claimed');
  need(counts, 'bonus_later');
  need(amount >= 1, 'no_bonus');
  await payOnce(call, me, { source: 'clan bonus', code: 'week', day: weekOf(call) }, amount);
  return { amount, pct };
});

function weekOf({ now }: Reading) {
  return dateOf(startOfWeek(now));
}

async function bonusOf(call: Reading, { id }: Player, clan: number): Promise<ClanBonus> {
  const week = weekOf(call);
  const results = await call.all<{ player: string; pct: number }>`select player, pct from desk_results
    join players on players.id = player where week = ${week} and clan = ${clan} and (pct > 0 or player = ${id})`;
  const persons = await establishedAmong(call, [id, ...results.map(({ player }) => player)]);
  const winners = results.filter(({ player, pct }) => pct > 0 && persons.includes(player)).length;
  const house = await call.one<{ hq_level: number }>`select hq_level from clans where id = ${clan}`;
  const paid = await call.one<{ coins: number }>`select coins from paid_goals
    where player = ${id} and source = 'clan bonus' and day = ${week}`;
  const profit = weekProfit(results.find(({ player }) => player === id)?.pct ?? 0);
  const pct = bonusPercent(winners, house?.hq_level ?? 0);
  return {
    profit,
    pct,
    amount: paid?.coins ?? clanBonus(profit, pct),
    claimed: Boolean(paid),
    counts: persons.includes(id),
  };
}
