/** On Friday the race ends: everybody has a place, and the best three who can win have a prize. */
import { randomBytes } from 'node:crypto';
import { dateOf, raceEnds, weekBegan } from '../../../records/week.ts';
import { tell } from '../../city/hall/news.ts';
import { personsOf } from '../../city/hall/persons.ts';
import { prizes } from '../../content/town/prizes.ts';
import { type Call, every } from '../../define.ts';

const PRIZES = 3;

export function placeName(place: number) {
  return ['1st', '2nd', '3rd'][place - 1] ?? `${place}th`;
}

interface Runner {
  player: string;
  handle: string;
  place: number;
  /** The wallet for prizes of somebody who has been here with X for long enough. */
  address: string | null;
}

/** Rounds are opened with their week, and closed once, also when the server was down when the bell rang. */
export const closingBell = every(20, async (call) => {
  const monday = weekBegan(call.now);
  const isRunning = call.now < raceEnds(monday);
  // Whatever week somebody has played in is closed, too.
  await call.all`insert into race_rounds (week)
    select week from (select distinct week from race union select ${dateOf(monday)}::date where ${isRunning}) weeks
    where not exists (select from race_rounds where week = weeks.week) order by week`;
  const open = await call.all<{ id: number; week: string }>`select id, week::text as week from race_rounds
    where closed_at is null order by week`;
  for (const round of open)
    if (call.now >= raceEnds(new Date(`${round.week}T00:00Z`))) await close(call, round);
});

async function close(call: Call, { id, week }: { id: number; week: string }) {
  await call.all`update race_rounds set closed_at = ${call.now} where id = ${id}`;
  await call.all`update race set place = ranked.place from (
      select player, row_number() over (
        order by progress + activity desc, growth desc, seen_at, player
      ) as place from race where week = ${week} and progress + activity > 0
    ) ranked where race.week = ${week} and race.player = ranked.player`;
  const end = raceEnds(new Date(`${week}T00:00Z`));
  const runners = await call.all<Runner>`select player, handle, place, address
    from race join players on players.id = race.player join accounts on accounts.id = account
    left join prize_wallets using (player)
    where week = ${week} and place is not null and kind = 'x'
      and accounts.created_at <= ${end}::timestamptz - make_interval(days => (select min_age_days from prize_rules))
    order by place`;
  const able = runners.filter(({ address }) => address);
  const persons = await personsOf(
    call,
    able.map(({ player }) => player),
  );
  const winners = able.filter(({ player }) => persons.get(player)?.counts).slice(0, PRIZES);
  await call.fill(
    'prizes',
    winners.map(({ player, address }, index) => ({
      ...{ round: id, player, address, place: index + 1 },
      role: prizes.empire.role.replace('{place}', placeName(index + 1)),
      salt: `0x${randomBytes(32).toString('hex')}`,
    })),
  );
  const best = await call.one<{ handle: string }>`select handle from race join players on players.id = player
    where week = ${week} and place = 1`;
  if (best) await tell(call, 'race', { player: best.handle });
}
