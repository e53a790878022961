/** What a clan can do together in a week for its experience. */
import type { ClanChallenge } from '../../../records/clans/clan.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf } from '../../../records/week.ts';
import { CHALLENGES_A_WEEK, clanChallenges, greenWeek } from '../../content/clans/clan-challenges.ts';
import type { Reading } from '../../define.ts';
import { canBeReached } from '../earning/aims.ts';
import { done } from '../earning/doings.ts';

/** Those of a week: the next ones in turn of what players can do by now. */
function challengesOf(call: Reading, monday: Date) {
  const open = clanChallenges.filter((challenge) => canBeReached(call, challenge));
  const first = CHALLENGES_A_WEEK * Math.floor(monday.getTime() / WEEK);
  const places = Array.from(
    { length: Math.min(open.length, CHALLENGES_A_WEEK) },
    (_, index) => first + index,
  );
  return places.flatMap((place) => open[place % open.length] ?? []);
}

/** How far a clan is. Whoever is removed has still helped. */
export async function challengesFor(call: Reading, clan: number, monday: Date): Promise<ClanChallenge[]> {
  const week = dateOf(monday);
  const helpers = await call.all<{ player: string }>`select player from clan_fighters
    where clan = ${clan} and week = ${week}`;
  const ids = helpers.map(({ player }) => player);
  const offered = challengesOf(call, monday);
  const events = offered.map(({ event }) => event);
  const together = new Map<string, number>(await done(call, ids, events, week));
  const battle = await call.one<{ avg_ret: number }>`select avg_ret::float from page.clan_battles
    where clan = ${clan} and week = ${week}`;
  const average = battle?.avg_ret ?? 0;
  const challenges = offered.map(({ event, ...challenge }) => {
    const progress = together.get(event) ?? 0;
    return { ...challenge, progress, done: progress >= challenge.goal };
  });
  return [{ ...greenWeek, goal: 0, progress: average, done: average > 0 }, ...challenges];
}
