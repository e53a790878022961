/** Who can win a prize of the week. */
import type { PrizeNeeds } from '../../../records/contests/prizes.ts';
import { personsOf } from '../../city/hall/persons.ts';
import type { Reading } from '../../define.ts';

/** Prizes for empires. */
export const PRIZES = 3;
/** Looked at together: mostly the first few can win. */
const AT_A_TIME = 10;

interface Candidate extends PrizeNeeds {
  handle: string;
  /** The wallet for prizes. */
  address: string | null;
  canWin: boolean;
}

/** What players will have at a closing bell of all that prizes ask for. Guests and neighbours are left out. */
export async function candidatesOf(call: Reading, players: string[], bell: Date) {
  const persons = await personsOf(call, players);
  type Known = Pick<Candidate, 'handle' | 'address' | 'days_here'> & { id: string; ready: boolean };
  const known = await call.all<Known>`select id, handle, address, days_here,
      address is not null and kind = 'x' and days_here >= min_age_days as ready
    from (
      select players.id, handle, address, kind,
        floor(extract(epoch from ${bell}::timestamptz - accounts.created_at) / 86400)::int as days_here
      from players join accounts on accounts.id = account left join prize_wallets on player = players.id
      where players.id = any(${players})
    ) candidates, prize_rules`;
  return new Map(
    known.map(({ id, ready, ...candidate }): [string, Candidate] => {
      const { days = 0, shares = true, counts = false } = persons.get(id) ?? {};
      return [id, { ...candidate, days_played: days, own_device: !shares, canWin: ready && counts }];
    }),
  );
}

/** The first of a ranking who can win. Whoever can't is passed over, and the next one wins. */
export async function winnersOf(call: Reading, ranking: string[], places: number, bell: Date) {
  const winners = new Map<string, Candidate>();
  for (let from = 0; from < ranking.length && winners.size < places; from += AT_A_TIME) {
    const next = ranking.slice(from, from + AT_A_TIME);
    const candidates = await candidatesOf(call, next, bell);
    for (const player of next) {
      const candidate = candidates.get(player);
      if (candidate?.canWin && winners.size < places) winners.set(player, candidate);
    }
  }
  return winners;
}

/** The best empires of a week that can win, in the order of its board. */
export async function bestEmpires(call: Reading, week: string, bell: Date) {
  const runners = await call.all<{ id: string }>`select players.id from page.empire_week_wealth
    join players using (handle) where week_start = ${week} order by place`;
  const ranking = runners.map(({ id }) => id);
  return winnersOf(call, ranking, PRIZES, bell);
}
