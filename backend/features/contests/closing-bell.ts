/** Ends the race on Friday: gives each player a place and, if there is a vault, the best three who can win a prize. */
import { createHmac } from 'node:crypto';
import { MAX_CLAN_MEMBERS } from '../../../records/clans/clan.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, raceEnds, startOfDate, startOfWeek } from '../../../records/week.ts';
import { updateScores } from '../../city/clans/battle.ts';
import { bestMembers, endEmptyClans, rankClans, rewardClans } from '../../city/clans/week-result.ts';
import { giveTrophy } from '../../city/hall/awards.ts';
import { addNews } from '../../city/hall/news.ts';
import { numberOf } from '../../city/hall/week.ts';
import { informEach } from '../../city/players/notices.ts';
import { signingKey } from '../../city/signing-key.ts';
import { prizes } from '../../content/town/prizes.ts';
import { tryOrLog } from '../../database/batches.ts';
import { type Call, everyWithContext, type ServerContext } from '../../define.ts';
import { bestEmpires, PRIZES, winnersOf } from './winners.ts';

const ordinals = new Intl.PluralRules('en', { type: 'ordinal' });
const SUFFIXES: Partial<Record<Intl.LDMLPluralRule, string>> = { one: 'st', two: 'nd', few: 'rd' };

export function placeName(place: number) {
  return `${place}${SUFFIXES[ordinals.select(place)] ?? 'th'}`;
}

interface Round {
  id: number;
  week: string;
}

type Winners = Awaited<ReturnType<typeof winnersOf>>;

/** Creates the rounds of the race, and returns those that are over. */
export async function openRounds(call: Call) {
  const monday = startOfWeek(call.now);
  const isRunning = call.now < raceEnds(monday);
  await call.all`update race_rounds set has_begun = true where not has_begun and week <= ${dateOf(monday)}`;
  // Adds a round for every week since the last one in which players took part.
  await call.all`with known as (select coalesce(max(week), '-infinity') as week from race_rounds where has_begun)
    insert into race_rounds (week)
    select week from race where week > (select week from known)
    union select week from clan_fighters where week > (select week from known)
    union select ${dateOf(monday)}::date where ${isRunning} and ${dateOf(monday)}::date > (select week from known)
    order by week on conflict do nothing`;
  const open = await call.all<Round>`select id, week::text as week from race_rounds
    where closed_at is null and not waits order by week`;
  return open.filter(({ week }) => call.now >= raceEnds(startOfDate(week)));
}

/** Closes each round once, even if the server was down at the closing bell. */
export async function closeRounds({ atomic }: Pick<ServerContext, 'atomic'>) {
  for (const round of await atomic(openRounds))
    await tryOrLog(`close round ${round.id}`, closeInSteps(atomic, round));
}

/** Uses short transactions, as players have to wait for each. A killed server continues with the next step. */
async function closeInSteps(atomic: ServerContext['atomic'], round: Round) {
  const monday = startOfDate(round.week);
  await atomic((call) => updateScores(call, monday, raceEnds(monday)));
  await atomic((call) => rankPlayers(call, round));
  await atomic((call) => rankClans(call, monday));
  while (await atomic((call) => rewardClans(call, monday)));
  await atomic((call) => close(call, round));
}

export const closingBell = everyWithContext(20, closeRounds);

function rankPlayers(call: Call, { week }: Round) {
  return call.all`update race set place = board.place from page.empire_week_wealth board join players using (handle)
    where week = ${week} and week_start = ${week} and player = players.id`;
}

async function close(call: Call, { id, week }: Round) {
  const closed = await call.one<{ hasVault: boolean }>`update race_rounds set closed_at = ${call.now}
    where id = ${id} and closed_at is null returning chain is not null as "hasVault"`;
  if (!closed) return;
  const monday = startOfDate(week);
  await giveTrophies(call, week, await numberOf(call, monday));
  const bell = raceEnds(monday);
  const empires = await bestEmpires(call, week, bell);
  const members = await winnersOf(call, await bestMembers(call, monday), MAX_CLAN_MEMBERS, bell);
  await endEmptyClans(call);
  if (closed.hasVault) await award(call, { id, week }, empires, members);
  const best = await call.one<{ handle: string }>`select handle from race join players on players.id = player
    where week = ${week} and place = 1`;
  if (best) await addNews(call, 'race', { player: best.handle });
  await notifyOfPlaces(call, id, week, closed.hasVault);
}

const TROPHIES = ['trophy_gold', 'trophy_silver', 'trophy_bronze'];

/** The best three get a trophy, even if they can't win AVAX. */
async function giveTrophies(call: Call, week: string, number: number) {
  const best = await call.all<{ player: string }>`select player from race
    where week = ${week} and place <= ${TROPHIES.length} order by place`;
  for (const [index, { player }] of best.entries())
    await giveTrophy(call, player, TROPHIES[index] as string, number, index + 1);
}

/** Notifies players of their place, until the next race is over. Tells the best ones why others have won the prize. */
async function notifyOfPlaces(call: Call, round: number, week: string, hasVault: boolean) {
  const all = await call.all<{
    player: string;
    place: number;
    of: number;
    kind: string;
    wins: boolean;
  }>`select player, place, kind,
      (select count(*) from race where week = ${week} and place is not null) as of,
      exists(select from prizes where prizes.round = ${round} and prizes.player = race.player) as wins
    from race join players on players.id = player join accounts on accounts.id = account
    where week = ${week} and place is not null`;
  const until = new Date(raceEnds(startOfDate(week)).getTime() + WEEK);
  const news = all.map(({ player, place, of, kind, wins }) => {
    // Email accounts can't win AVAX at all.
    const isPassedOver = hasVault && !wins && place <= PRIZES && kind === 'x';
    const hint = isPassedOver ? ' No AVAX yet: see what you need to win it.' : '';
    const text = `🏁 The race is over: you finished #${place} of ${of}.${hint}`;
    return { player, about: `race ${round}`, text, screen: isPassedOver ? 'prizes' : 'top', until };
  });
  await informEach(call, news);
}

/** Creates the salts for claiming prizes. Deterministic, as a restored backup can't change the vault's winners. */
async function saltsOf(call: Call, week: string) {
  const key = await signingKey(call);
  return (player: string) => `0x${createHmac('sha256', key).update(`prize ${week} ${player}`).digest('hex')}`;
}

/** Players who win as an empire and as a clan member get one prize, as the vault pays each winner once a week. */
async function award(
  call: Call,
  { id: round, week }: { id: number; week: string },
  empires: Winners,
  members: Winners,
) {
  const saltOf = await saltsOf(call, week);
  const places = empires.map(({ player }) => player);
  const winners = new Map([...empires, ...members].map(({ player, address }) => [player, address]));
  await call.insert(
    'prizes',
    [...winners].map(([player, address]) => {
      const place = places.indexOf(player) + 1;
      const isMember = members.some((member) => member.player === player);
      const empire = prizes.empire.role.replace('{place}', placeName(place));
      return {
        round,
        player,
        address,
        place: place || null,
        clan_members: isMember ? members.length : null,
        role: [place && empire, isMember && prizes.clan.role].filter(Boolean).join(' · '),
        salt: saltOf(player),
      };
    }),
  );
}
