/** Who can win a prize of the week. */
import type { PrizeNeeds } from '../../../records/contests/prizes.ts';
import { daysPlayed, winnersAmong } from '../../city/hall/persons.ts';
import type { Reading } from '../../define.ts';

/** Prizes for empires. */
export const PRIZES = 3;

interface Candidate {
  player: string;
  handle: string;
  /** The wallet for prizes. */
  address: string | null;
  days_here: number;
  /** Here with X for long enough, and with a wallet. */
  isReady: boolean;
}

/** Players as they will be at a closing bell, in the order given. Guests and neighbours are left out. */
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

/** What a player will have by then of what prizes ask for. */
export async function needsOf(call: Reading, player: string, bell: Date): Promise<PrizeNeeds> {
  const [candidate] = await candidatesOf(call, [player], bell);
  return {
    days_here: candidate?.days_here ?? 0,
    days_played: (await daysPlayed(call, [player])).get(player) ?? 0,
  };
}

/** The first of a ranking who can win. Whoever can't is passed over, and the next one wins. */
export async function winnersOf(call: Reading, ranking: string[], places: number, bell: Date) {
  const ready = (await candidatesOf(call, ranking, bell)).filter(({ isReady }) => isReady);
  return winnersAmong(call, ready, places);
}

/** The best empires of a week that can win, in the order of its board. */
export async function bestEmpires(call: Reading, week: string, bell: Date) {
  const runners = await call.all<{ id: string }>`select players.id from page.empire_week_wealth
    join players using (handle) where week_start = ${week} order by place`;
  const ranking = runners.map(({ id }) => id);
  return winnersOf(call, ranking, PRIZES, bell);
}
