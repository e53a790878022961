/** The best players of a week on the other maps win coins. They have a week to collect them. */
import { type MapAwardRow, type MapAwards, mapAwards } from '../../../records/contests/map-awards.ts';
import { WEEK } from '../../../records/time.ts';
import { truckRules } from '../../../records/worlds/village/farm.ts';
import { winnersAmong } from '../../city/hall/persons.ts';
import { type Closing, resultsShownUntil, type Week } from '../../city/hall/week.ts';
import { inform } from '../../city/players/notices.ts';
import { openAgo } from '../../city/standstills.ts';
import { type Call, ledger, need, oneOf, type Player, proc, type Reading, reads } from '../../define.ts';

export const awardCoins = ledger({ 'map award': { income: 'rent' } });

const MEDALS = ['🥇', '🥈', '🥉'];

interface Best {
  player: string;
  n: number;
}

async function award(
  call: Call,
  { map, week: { number: week, ended } }: { map: MapAwardRow['map']; week: Week },
  ranked: Best[],
  done: (n: number) => string,
) {
  const best = await winnersAmong(call, ranked, mapAwards.length);
  for (const [index, { player, n }] of best.entries()) {
    const prize = mapAwards[index] ?? 0;
    await call.insert('map_awards', [{ map, week, place: index + 1, player, n, prize }]);
    const text = `${MEDALS[index]} ${done(n)} last week, and won ${prize.toLocaleString('en-US')} coins. Collect them until Monday.`;
    const until = resultsShownUntil(ended);
    await inform(call, [player], { about: 'map awards', text, screen: 'earn', until });
  }
}

/** Ranks farmers by their filled trucks, except extra ones for $KORL. With equal numbers, the faster one is ahead. */
export const honourFarmers: Closing = async (call, week) => {
  const { began, ended } = week;
  const farmers = await call.all<Best>`with filled as (
      select player, filled_at, row_number() over (
        partition by player, (filled_at at time zone 'Europe/Amsterdam')::date order by filled_at
      ) as nth from truck_orders where filled_at >= ${began} and filled_at < ${ended}
    )
    select player, count(*) as n from filled join players on players.id = player
    where nth <= ${truckRules.aDay} and account is not null and not is_bot
    group by player order by n desc, max(filled_at), player`;
  await award(call, { map: 'village', week }, farmers, (n) => `You filled ${n} truck${n === 1 ? '' : 's'}`);
  await call.all`delete from truck_orders where filled_at < ${began}`;
};

/** Ranks owners at Korl Lakes by the likes of their most popular house. */
export const honourLakeHouses: Closing = async (call, week) => {
  const { began, ended } = week;
  const houses = await call.all<Best>`select owner as player, max(n) as n from (
      select lot, count(*) as n, max(at) as at from lake_likes
      where counts and at >= ${began} and at < ${ended} group by lot
    ) liked join lake_lots on lake_lots.id = lot join players on players.id = owner
    where account is not null and not is_bot group by owner order by n desc, max(at), owner`;
  const likes = (n: number) => `Your lake house got ${n} like${n === 1 ? '' : 's'}`;
  await award(call, { map: 'lakes', week }, houses, likes);
  await call.all`delete from lake_likes where at < ${began}`;
};

/** The last results of each map, or earlier ones if the player still has a prize to collect there. */
async function boardFor(call: Reading, { id }: Player) {
  return call.all<MapAwardRow & { week: number }>`with seen as (
      select map, coalesce(
        min(week) filter (where player = ${id} and claimed_at is null and closed_at > ${await openAgo(call, WEEK)}),
        (select max(number) from weeks)
      ) as week from map_awards join weeks on number = week group by map
    )
    select map, week, place, handle, n, prize, player = ${id} as mine, claimed_at is not null as claimed
    from map_awards join seen using (map, week) join players on players.id = player order by map, place`;
}

export const empire_map_awards_me = reads({}, async (call): Promise<MapAwards> => {
  const board = await boardFor(call, await call.me());
  return { board: board.map(({ week, ...row }) => row) };
});

export async function readyAwards(call: Reading, me: Player) {
  const board = await boardFor(call, me);
  return board.flatMap(({ mine, claimed, map, week, prize }) =>
    mine && !claimed ? { code: map, coins: prize, week } : [],
  );
}

export async function payAwards(call: Call, me: Player, awards: Awaited<ReturnType<typeof readyAwards>>) {
  for (const { code, coins, week } of awards) {
    await call.all`update map_awards set claimed_at = ${call.now}
      where week = ${week} and map = ${code} and player = ${me.id}`;
    await call.pay(me.id, coins, 'map award');
  }
  return awards.reduce((sum, { coins }) => sum + coins, 0);
}

export const empire_map_award_claim = proc({ p_map: oneOf('lakes', 'village') }, async (call, { p_map }) => {
  const me = await call.me();
  const won = (await boardFor(call, me)).some(({ map, mine }) => mine && map === p_map);
  need(won, 'no_map_award');
  const ready = (await readyAwards(call, me)).filter(({ code }) => code === p_map);
  need(ready.length, 'claimed');
  return { amount: await payAwards(call, me, ready) };
});
