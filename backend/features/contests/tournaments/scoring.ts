/** Which tournaments there are, who takes part in them, and who leads. */
import { entriesClose, growthRules, tournamentEnds } from '../../../../records/contests/tournaments.ts';
import { dateBegan, dateOf, weekBegan } from '../../../../records/week.ts';
import { racePercent } from '../../../city/economy/race.ts';
import { tournaments } from '../../../content/clans/tournaments.ts';
import { every, type Reading } from '../../../define.ts';

export interface Tournament {
  id: number;
  kind: string;
  /** Its Monday. */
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
  /** What of the payment is in the pot, in wei. */
  stake: string;
  worth: number;
  played: number;
  invested: number;
}

/** Those who win or lose together: a player alone, or the members of a clan who have entered. */
export interface Team {
  name: string;
  score: number;
  entries: Entry[];
}

type Scoring = (call: Reading, entries: Entry[], monday: Date) => Promise<Team[]>;

/** How each kind is scored. A kind that nobody can score yet isn't offered. */
const scoring = new Map<string, Scoring>([
  ['growth', async (_, entries) => entries.map(growthOf)],
  ['park', parksOf],
  ['clan', clansOf],
]);

export const offered = tournaments.filter(({ kind }) => scoring.has(kind));

export function mondayOf({ week }: { week: string }) {
  return dateBegan(week);
}

/** Opens a week's tournaments. A city that begins on a Sunday waits for the next one. */
export const tournamentWeek = every(10, async (call) => {
  const monday = weekBegan(call.now);
  if (call.now >= entriesClose(monday)) return;
  for (const { kind, fee_usd } of offered)
    await call.all`insert into tournaments (week, kind, fee_usd)
      select ${dateOf(monday)}::date, ${kind}, ${fee_usd}
      where not exists (select from tournaments where week = ${dateOf(monday)} and kind = ${kind})`;
});

/** Who takes part, the best first; of equals, whoever entered earlier. */
export async function teamsIn(call: Reading, tournament: Tournament) {
  const entries =
    await call.all<Entry>`select tournament, wallet, player, handle, tournament_entries.clan, stake::text as stake,
      worth, played, invested
    from tournament_entries join players on players.id = player
    where tournament = ${tournament.id} and outcome = 'in' order by at, wallet`;
  const teams = (await scoring.get(tournament.kind)?.(call, entries, mondayOf(tournament))) ?? [];
  return teams.sort((one, other) => other.score - one.score);
}

/**
 * In per cent of what the empire was worth at the entry, or later without its growth. Smaller ones count as `smallest`, or
 * whoever founds a new one for each tournament, or leaves theirs with a friend until it is over, would always win.
 */
function growthOf(entry: Entry): Team {
  const score = racePercent({ ...entry, days: 0, hours: 0 }, Math.max(growthRules.smallest, entry.worth));
  return { name: entry.handle, score: Math.round(10 * score) / 10, entries: [entry] };
}

/** The likes of each player's theme park from the entry on, as far as they come from persons of their own. */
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

/** The points of Clan Wars until Sunday evening. Players stay in the team of the clan that they entered with. */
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
