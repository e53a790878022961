/** What counts for the growth tournament: the same as for the race, from each player's entry on and until Sunday evening. */
import { tournamentEnds } from '../../../records/contests/tournaments.ts';
import { dateOf, weekBegan } from '../../../records/week.ts';
import type { Call } from '../../define.ts';

export async function noteForTournament(
  call: Call,
  player: string,
  { played, invested }: { played: number; invested: number },
) {
  const monday = weekBegan(call.now);
  if (!(played || invested) || call.now >= tournamentEnds(monday)) return;
  await call.all`update tournament_entries set played = played + ${played}, invested = invested + ${invested}
    from tournaments where id = tournament and week = ${dateOf(monday)} and kind = 'growth' and player = ${player}`;
}
