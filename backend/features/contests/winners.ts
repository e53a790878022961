/** Who can win a weekly prize. */
import type { PrizeNeeds } from '../../../records/contests/prizes.ts';
import { daysPlayed, winnersAmong } from '../../city/hall/persons.ts';
import type { Reading } from '../../define.ts';

/** How many empires win a prize. */
export const PRIZES = 3;

interface Candidate {
  player: string;
  handle: string;
  /** The wallet for prizes. */
  address: string | null;
  days_here: number;
  /** Has a prize wallet, and an X account that is old enough. */
  isReady: boolean;
}

/** The players as they will be at the closing bell, in the given order. Leaves out guests and AI players. */
function candidatesOf(call: Reading, players: string[], bell: Date) {
  return call.all<Candidate>`select id as player, handle, address, days_here,
      address is not null and kind = 'x' and days_here >= min_age_days as "isReady"
    from (
      select players.id, handle, address, kind, rank,
        floor(extract(epoch from ${bell}::timestamptz - accounts.created_at) / 86400)::int as days_here
      from unnest(${players}::text[]) with ordinality ranking (id, rank)
      join players using (id) join accounts on accounts.id = account left join prize_wallets on player = players.id
    ) candidates, prize_rules order by rank`;
}

/** How far a player will meet the conditions for prizes at the closing bell. */
export async function needsOf(call: Reading, player: string, bell: Date): Promise<PrizeNeeds> {
  const [candidate] = await candidatesOf(call, [player], bell);
  return {
    days_here: candidate?.days_here ?? 0,
    days_played: (await daysPlayed(call, [player])).get(player) ?? 0,
  };
}

/** The first players of a ranking who can win. Others are skipped. */
export async function winnersOf(call: Reading, ranking: string[], places: number, bell: Date) {
  const ready = (await candidatesOf(call, ranking, bell)).filter(({ isReady }) => isReady);
  return winnersAmong(call, ready, places);
}

export async function bestEmpires(call: Reading, week: string, bell: Date) {
  const runners = await call.all<{ id: string }>`select players.id from page.empire_week_wealth
    join players using (handle) where week_start = ${week} order by place`;
  const ranking = runners.map(({ id }) => id);
  return winnersOf(call, ranking, PRIZES, bell);
}
