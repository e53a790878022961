/** The kinds of tournaments, their players and their scores. */
import { entriesClose, growthRules, tournamentEnds } from '../../../../records/contests/tournaments.ts';
import { dateOf, startOfDate, startOfWeek } from '../../../../records/week.ts';
import { racePercent } from '../../../city/economy/race.ts';
import { tournaments } from '../../../content/clans/tournaments.ts';
import { every, type Reading } from '../../../define.ts';

export interface Tournament {
  id: number;
  kind: string;
  /** The Monday of its week. */
  week: string;
  fee_usd: number;
  status: string;
}

export interface Entry {
  tournament: number;
  wallet: string;
  player: string;
  handle: string;
  clan: number | null;
  /** The part of the payment that is in the pot, in wei. */
  stake: string;
  worth: number;
  played: number;
  invested: number;
}

/** A single player, or all members of a clan who have entered. */
export interface Team {
  name: string;
  score: number;
  entries: Entry[];
}

type Scoring = (call: Reading, entries: Entry[], monday: Date) => Promise<Team[]>;

/** How each kind is scored. Others aren't offered. */
const scoring = new Map<string, Scoring>([
  ['growth', async (_, entries) => entries.map(growthOf)],
  ['park', parksOf],
  ['clan', clansOf],
]);

export const offered = tournaments.filter(({ kind }) => scoring.has(kind));

export function mondayOf({ week }: { week: string }) {
  return startOfDate(week);
}

/** Opens the week's tournaments. A city that is founded on a Sunday starts with the next week. */
export const tournamentWeek = every(10, async (call) => {
  const monday = startOfWeek(call.now);
  if (call.now >= entriesClose(monday)) return;
  for (const { kind, fee_usd } of offered)
    await call.all`insert into tournaments (week, kind, fee_usd)
      select ${dateOf(monday)}::date, ${kind}, ${fee_usd}
      where not exists (select from tournaments where week = ${dateOf(monday)} and kind = ${kind})`;
});

/** The teams, best first. With equal scores, the one that entered earlier is ahead. */
export async function teamsIn(call: Reading, tournament: Tournament) {
  const entries =
    await call.all<Entry>`select tournament, wallet, player, handle, tournament_entries.clan, stake::text as stake,
      worth, played, invested
    from tournament_entries join players on players.id = player
    where tournament = ${tournament.id} and outcome = 'in' order by at, wallet`;
  const teams = (await scoring.get(tournament.kind)?.(call, entries, mondayOf(tournament))) ?? [];
  return teams.sort((one, other) => other.score - one.score);
}

/** An empire's growth since the entry, in per cent. Small ones count as `smallest`, or new ones would always win. */
function growthOf(entry: Entry): Team {
  const score = racePercent({ ...entry, days: 0, hours: 0 }, Math.max(growthRules.smallest, entry.worth));
  return { name: entry.handle, score: Math.round(10 * score) / 10, entries: [entry] };
}

/** Scores players by the likes of their theme park since the entry. Likes from spare accounts don't count. */
async function parksOf(call: Reading, entries: Entry[], monday: Date): Promise<Team[]> {
  const liked = await call.all<{ wallet: string; likes: number }>`select wallet, count(*) as likes
    from tournament_entries join park_likes on owner = tournament_entries.player
      and park_likes.at >= tournament_entries.at and park_likes.at < ${tournamentEnds(monday)}
    where tournament = ${entries[0]?.tournament ?? null} and outcome = 'in' and counts group by wallet`;
  const likes = new Map(liked.map((each) => [each.wallet, each.likes]));
  return entries.map((entry) => ({
    name: entry.handle,
    score: likes.get(entry.wallet) ?? 0,
    entries: [entry],
  }));
}

/** Scores clans by their points in Clan Wars until Sunday evening. Players count for the clan they entered with. */
async function clansOf(call: Reading, entries: Entry[], monday: Date): Promise<Team[]> {
  const ids = [...new Set(entries.map(({ clan }) => clan))];
  const clans = await call.all<{ id: number; name: string | null; points: number }>`select clan as id,
      (select '[' || tag || '] ' || name from clans where clans.id = clan) as name,
      (select coalesce(sum(pts), 0)::int from clan_attacks where clan_attacks.clan = entered.clan and fight = 'wars'
        and at >= ${monday} and at < ${tournamentEnds(monday)}) as points
    from unnest(${ids}::bigint[]) entered (clan)`;
  return clans.map(({ id, name, points }) => ({
    name: name ?? 'A clan of old',
    score: points,
    entries: entries.filter(({ clan }) => clan === id),
  }));
}
