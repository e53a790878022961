/** This week's tournaments, and the results of earlier ones. */
import {
  entriesClose,
  type Leader,
  type Tourney,
  type TourneyList,
  tournamentEnds,
} from '../../../../records/contests/tournaments.ts';
import { WEEK } from '../../../../records/time.ts';
import { fightersMissing } from '../../../city/neighbours/clans/clan-life.ts';
import { itemsIn } from '../../../city/park/parks.ts';
import { prizes } from '../../../content/town/prizes.ts';
import { type Player, type Reading, reads, unlessRefused } from '../../../define.ts';
import { placeName } from '../closing-bell.ts';
import { feeOf } from './entering.ts';
import { mondayOf, offered, type Tournament, teamsIn } from './scoring.ts';

/** Past tournaments to show. */
const MAX_PAST = 12;
const MAX_LEADERS = 5;

interface TournamentTotals extends Tournament {
  pot: number;
  entries: number;
  /** The player can still take back their part of the pot. There is no deadline. */
  isOwed: boolean;
}

interface OwnEntry {
  wallet: string;
  outcome: string;
  score: number | null;
  rank: number | null;
  prize: number;
  isSettled: boolean;
}

export const tourney_list = reads({}, async (call, _, settings): Promise<TourneyList> => {
  const me = await call.signedInPlayer();
  const fee_usd = offered[0]?.fee_usd ?? 0;
  const fee_korl = await unlessRefused(feeOf(call, settings, fee_usd));
  const rows =
    await call.all<TournamentTotals>`select tournaments.id, kind, week::text as week, fee_usd::float as fee_usd, status,
      coalesce(sum(stake) filter (where outcome = 'in'), 0)::float / 1e18 as pot,
      (count(*) filter (where outcome = 'in'))::int as entries, owed.id is not null as "isOwed"
    from tournaments left join tournament_entries on tournament = tournaments.id
      left join (select distinct tournament as id from tournament_entries join tournaments on id = tournament
        where player = ${me?.id ?? null} and settled_tx is null and status = 'cancelled') owed on owed.id = tournaments.id
    where week > ${call.now}::timestamptz - interval '60 days' or owed.id is not null
    group by tournaments.id, owed.id order by week desc, tournaments.id`;
  const isOver = (tournament: Tournament) => call.now >= tournamentEnds(mondayOf(tournament));
  const open = rows.filter((tournament) => !isOver(tournament));
  // Hides past tournaments without entries.
  const earlier = rows
    .filter((tournament) => isOver(tournament) && (tournament.entries || tournament.isOwed))
    .filter(({ isOwed }, index) => isOwed || index < MAX_PAST);
  const list: Tourney[] = [];
  for (const tournament of [...open, ...earlier]) list.push(await asTourney(call, tournament, me));
  return {
    contract: settings.tournaments,
    ...(fee_korl && { fee_korl }),
    rules: { fee_usd },
    my_clan: Boolean(me?.clan),
    clan_lacks: me?.clan ? await fightersMissing(call, me.clan) : 0,
    lacks_park: me !== undefined && !(await itemsIn(call, me)).length,
    list,
  };
});

async function asTourney(call: Reading, tournament: TournamentTotals, me?: Player): Promise<Tourney> {
  const { id, kind, pot, entries, fee_usd } = tournament;
  const monday = mondayOf(tournament);
  const isOver = call.now >= tournamentEnds(monday);
  const isNews = call.now.getTime() < tournamentEnds(monday).getTime() + WEEK;
  const status = isOver && tournament.status === 'open' ? 'closing' : tournament.status;
  const isRanked = status === 'paid' || tournament.status === 'closing';
  const teams = isRanked ? [] : await teamsIn(call, tournament);
  const leaders = teams.map(
    ({ name, score, entries }, index): Leader => ({
      name,
      score,
      rank: index + 1,
      ...(kind === 'clan' && { players: entries.length }),
    }),
  );
  const own = me && (await ownEntry(call, id, me));
  const score = teams.find((team) => team.entries.some(({ player }) => player === me?.id))?.score;
  return {
    id,
    kind,
    status,
    pot,
    entries,
    least_players: offered.find((rules) => rules.kind === kind)?.leastPlayers ?? 0,
    fee_usd,
    starts_at: monday.toISOString(),
    ends_at: tournamentEnds(monday).toISOString(),
    entry_until: entriesClose(monday).toISOString(),
    top: isRanked ? await winners(call, tournament) : leaders.slice(0, MAX_LEADERS),
    me: own?.outcome === 'in' ? { score: own.score ?? score ?? 0, ...resultOf(own, isNews) } : null,
    ...(own && status === 'cancelled' && !own.isSettled && { refund: own.wallet }),
  };
}

/** The player's payment. Of several, the one that counts. */
function ownEntry(call: Reading, id: number, me: Player) {
  return call.one<OwnEntry>`select wallet, outcome, score::float as score, rank, (due + least(at_home, 0))::float / 1e18 as prize,
      settled_tx is not null as "isSettled"
    from tournament_entries where tournament = ${id} and player = ${me.id}
    order by settled_tx is null desc, outcome = 'in' desc limit 1`;
}

/** Winners are congratulated for a week. */
function resultOf({ rank, prize }: OwnEntry, isNews: boolean) {
  if (!rank) return {};
  const letter = prizes.tournament.letter
    .replace('{place}', placeName(rank))
    .replace('{prize}', `${Math.round(prize).toLocaleString('en-US')} $KORL`);
  return { result: { rank, prize, ...(prize && isNews && { letter }) } };
}

function winners(call: Reading, { id, kind }: Tournament) {
  return call.all<Leader>`select team as name, score::float as score, rank
    , case when ${kind === 'clan'} then count(*)::int end as players
    from tournament_entries where tournament = ${id} and rank <= ${MAX_LEADERS} group by team, score, rank order by rank`;
}
