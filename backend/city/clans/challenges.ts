import type { ClanChallenge } from '../../../records/clans/clan.ts';
import { dayOf } from '../../../records/day.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, raceEnds } from '../../../records/week.ts';
import { CHALLENGES_A_WEEK, clanChallenges, greenWeek } from '../../content/clans/clan-challenges.ts';
import type { GameEvent } from '../../content/events.ts';
import type { Reading } from '../../define.ts';
import { canBeReached } from '../earning/aims.ts';

/** The challenges take turns. Those that players can't complete yet are skipped. */
function challengesOf(call: Reading, monday: Date) {
  const open = clanChallenges.filter((challenge) => canBeReached(call, challenge));
  const first = CHALLENGES_A_WEEK * Math.floor(monday.getTime() / WEEK);
  const places = Array.from(
    { length: Math.min(open.length, CHALLENGES_A_WEEK) },
    (_, index) => first + index,
  );
  return places.flatMap((place) => open[place % open.length] ?? []);
}

interface ClanContribution {
  clan: number;
  event: GameEvent;
  amount: number;
}

/** Returns a function for a clan's progress. Members count from the day they joined, even if they are removed. */
export async function challengesFor(call: Reading, clans: number[], monday: Date) {
  const week = dateOf(monday);
  const offered = challengesOf(call, monday);
  const events = offered.map(({ event }) => event);
  const helped = await call.all<ClanContribution>`select clan, event, sum(amount)::bigint as amount
    from clan_fighters join doings using (player)
    where week = ${week} and clan = any(${clans}) and event = any(${events})
      and day between ${week} and ${dayOf(raceEnds(monday))}::date and day >= (since at time zone 'Europe/Amsterdam')::date
    group by clan, event`;
  const together = new Map(helped.map(({ clan, event, amount }) => [`${clan} ${event}`, amount]));
  const battles = await call.all<{ clan: number; avg_ret: number }>`select clan, avg_ret::float
    from page.clan_battles where week = ${week} and clan = any(${clans})`;
  const averages = new Map(battles.map(({ clan, avg_ret }) => [clan, avg_ret]));
  return (clan: number): ClanChallenge[] => {
    const average = averages.get(clan) ?? 0;
    const challenges = offered.map(({ event, ...challenge }) => {
      const progress = together.get(`${clan} ${event}`) ?? 0;
      return { ...challenge, progress, done: progress >= challenge.goal };
    });
    return [{ ...greenWeek, goal: 0, progress: average, done: average > 0 }, ...challenges];
  };
}
