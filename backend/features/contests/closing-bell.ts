/** On Friday the race ends: everybody has a place, and the best three who can win have a prize. */
import { randomBytes } from 'node:crypto';
import { dateBegan, dateOf, raceEnds, weekBegan } from '../../../records/week.ts';
import { closeBattle } from '../../city/clans/week-result.ts';
import { tell } from '../../city/hall/news.ts';
import { personsOf } from '../../city/hall/persons.ts';
import { inform } from '../../city/players/notices.ts';
import { prizes } from '../../content/town/prizes.ts';
import { type Call, every } from '../../define.ts';

const PRIZES = 3;

export function placeName(place: number) {
  return ['1st', '2nd', '3rd'][place - 1] ?? `${place}th`;
}

/** Rounds are opened with their week, and closed once, also when the server was down when the bell rang. */
export const closingBell = every(20, async (call) => {
  const monday = weekBegan(call.now);
  const isRunning = call.now < raceEnds(monday);
  // Whatever week somebody has played in since the last round is closed, too.
  await call.all`with known as (select coalesce(max(week), '-infinity') as week from race_rounds)
    insert into race_rounds (week)
    select week from race where week > (select week from known)
    union select week from clan_fighters where week > (select week from known)
    union select ${dateOf(monday)}::date where ${isRunning} and ${dateOf(monday)}::date > (select week from known)
    order by week`;
  const open = await call.all<{ id: number; week: string }>`select id, week::text as week from race_rounds
    where closed_at is null order by week`;
  for (const round of open) if (call.now >= raceEnds(dateBegan(round.week))) await close(call, round);
});

async function close(call: Call, { id, week }: { id: number; week: string }) {
  await call.all`update race_rounds set closed_at = ${call.now} where id = ${id}`;
  await call.all`update race set place = ranked.place from (
      select player, row_number() over (
        order by progress + activity desc, growth desc, seen_at, player
      ) as place from race where week = ${week} and progress + activity > 0
    ) ranked where race.week = ${week} and race.player = ranked.player`;
  const monday = dateBegan(week);
  const runners = await call.all<{ player: string }>`select player from race
    where week = ${week} and place is not null order by place`;
  const empires = runners.map(({ player }) => player);
  const clan = await closeBattle(call, monday);
  await award(call, id, await ableToWin(call, [...empires, ...clan], raceEnds(monday)), { empires, clan });
  const best = await call.one<{ handle: string }>`select handle from race join players on players.id = player
    where week = ${week} and place = 1`;
  if (best) await tell(call, 'race', { player: best.handle });
  await tellPlaces(call, id, week);
}

/** Everybody else learns how they did, and who the AVAX prizes are for. */
async function tellPlaces(call: Call, round: number, week: string) {
  const others = await call.all<{
    player: string;
    place: number;
    of: number;
    kind: string;
  }>`select player, place, kind,
      count(*) over () as of
    from race join players on players.id = player join accounts on accounts.id = account
    where week = ${week} and place is not null
      and not exists (select from prizes where prizes.round = ${round} and prizes.player = race.player)`;
  for (const { player, place, of, kind } of others) {
    const hint = place <= PRIZES && kind !== 'x' ? ' AVAX prizes are for accounts with X.' : '';
    const text = `🏁 You finished ${placeName(place)} of ${of} in last week's race.${hint}`;
    await inform(call, [player], { about: `race ${round}`, text, screen: 'top' });
  }
}

/** Players with the wallets for their prizes, of those who have been here with X for long enough and are no spare accounts. */
async function ableToWin(call: Call, players: string[], end: Date) {
  const able = await call.all<{ player: string; address: string }>`select player, address
    from prize_wallets join players on players.id = player join accounts on accounts.id = account
    where player = any(${players}) and kind = 'x'
      and accounts.created_at <= ${end}::timestamptz - make_interval(days => (select min_age_days from prize_rules))`;
  const persons = await personsOf(
    call,
    able.map(({ player }) => player),
  );
  const winners = able.filter(({ player }) => persons.get(player)?.counts);
  return new Map(winners.map(({ player, address }) => [player, address]));
}

/** Whoever wins in both ways has one prize, as the vault pays each winner once a week. */
async function award(
  call: Call,
  round: number,
  able: Map<string, string>,
  { empires, clan }: { empires: string[]; clan: string[] },
) {
  const best = empires.filter((player) => able.has(player)).slice(0, PRIZES);
  const members = clan.filter((player) => able.has(player));
  const winners = [...new Set([...best, ...members])];
  await call.fill(
    'prizes',
    winners.map((player) => {
      const place = best.indexOf(player) + 1;
      const isMember = members.includes(player);
      const empire = prizes.empire.role.replace('{place}', placeName(place));
      return {
        round,
        player,
        address: able.get(player),
        place: place || null,
        clan_members: isMember ? members.length : null,
        role: [place && empire, isMember && prizes.clan.role].filter(Boolean).join(' · '),
        salt: `0x${randomBytes(32).toString('hex')}`,
      };
    }),
  );
  const text = '🏆 You won a weekly AVAX prize';
  await inform(call, winners, { about: `prizes ${round}`, text, screen: 'prizes' });
}
