/** The best of a week on the other maps win coins, which wait for them until the next week has ended. */
import { type MapAwardRow, type MapAwards, mapAwards } from '../../../records/contests/map-awards.ts';
import { winnersAmong } from '../../city/hall/persons.ts';
import { type Closing, toldUntil, type Week } from '../../city/hall/week.ts';
import { inform } from '../../city/players/notices.ts';
import { type Call, ledger, need, oneOf, proc, reads } from '../../define.ts';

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
    await call.fill('map_awards', [{ map, week, place: index + 1, player, n, prize }]);
    const text = `${MEDALS[index]} ${done(n)} last week, and won ${prize.toLocaleString('en-US')} coins. Collect them until Monday.`;
    const until = toldUntil(ended);
    await inform(call, [player], { about: 'map awards', text, screen: 'earn', until });
  }
}

/** Farmers, by the trucks that they have filled. Who was as fast first is ahead. */
export const honourFarmers: Closing = async (call, week) => {
  const { began, ended } = week;
  const farmers = await call.all<Best>`select player, count(*) as n
    from truck_orders join players on players.id = player
    where filled_at >= ${began} and filled_at < ${ended} and account is not null and not is_bot
    group by player order by n desc, max(filled_at), player`;
  await award(call, { map: 'village', week }, farmers, (n) => `You filled ${n} trucks`);
  await call.all`delete from truck_orders where filled_at < ${began}`;
};

/** Owners at Korl Lakes, by the house of theirs that most persons liked. */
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

/** Those of the week that has ended last. */
export const empire_map_awards_me = reads({}, async (call): Promise<MapAwards> => {
  const me = await call.me();
  type Row = Omit<MapAwards['board'][number], 'mine'> & { player: string };
  const board =
    await call.all<Row>`select map, place, handle, n, prize, claimed_at is not null as claimed, player
    from map_awards join players on players.id = player
    where week = (select max(number) from weeks) order by map, place`;
  return { board: board.map(({ player, ...row }) => ({ ...row, mine: player === me.id })) };
});

export const empire_map_award_claim = proc({ p_map: oneOf('lakes', 'village') }, async (call, { p_map }) => {
  const me = await call.me();
  const won = await call.one<{
    claimed_at: Date | null;
    prize: number;
  }>`select claimed_at, prize from map_awards
    where week = (select max(number) from weeks) and map = ${p_map} and player = ${me.id}`;
  need(won, 'no_map_award');
  need(!won.claimed_at, 'claimed');
  await call.all`update map_awards set claimed_at = ${call.now}
    where week = (select max(number) from weeks) and map = ${p_map} and player = ${me.id}`;
  await call.pay(me.id, won.prize, 'map award');
  return { amount: won.prize };
});
