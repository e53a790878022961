/**
 * The growth tournament counts the same as the race, from a player's entry until Sunday evening. An empire that gets
 * larger in other ways hasn't grown: that was saved up, bought, or left with a friend.
 */
import { tournamentEnds } from '../../../records/contests/tournaments.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import type { Call } from '../../define.ts';

export async function countForTournament(
  call: Call,
  player: string,
  { played, invested }: { played: number; invested: number },
) {
  const monday = startOfWeek(call.now);
  if (call.now >= tournamentEnds(monday)) return;
  await call.all`update tournament_entries entry set played = entry.played + ${played}, invested = entry.invested + ${invested},
      worth = greatest(entry.worth, (select value from empires where empires.handle = players.handle)
        - greatest(0, least(entry.played + ${played}, entry.invested + ${invested})))
    from tournaments, players
    where tournaments.id = tournament and week = ${dateOf(monday)} and kind = 'growth'
      and entry.player = ${player} and players.id = entry.player`;
}
