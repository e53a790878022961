/** Zezo of the week: the small cities whose score has grown the most win coins. */

import { WEEK } from '../../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../../records/week.ts';
import type { MyZezoRace } from '../../../../records/worlds/my-zezo/city.ts';
import { establishedAmong, isEstablished, winnersAmong } from '../../../city/hall/persons.ts';
import { type Closing, resultsShownUntil } from '../../../city/hall/week.ts';
import { cityOf, countsFrom, emptyCity } from '../../../city/my-zezo/cities.ts';
import { informEach } from '../../../city/players/notices.ts';
import { weeklyRace } from '../../../content/my-zezo/growth.ts';
import { prizes } from '../../../content/town/prizes.ts';
import { ledger, type Reading, reads } from '../../../define.ts';
import { placeName } from '../../contests/closing-bell.ts';

export const risingCoins = ledger({ 'rising city': { income: 'rent' } });

const MAX_SHOWN = 10;
/** Only checks the fastest for spare accounts, as that takes long. */
const MAX_CANDIDATES = 30;

interface Runner {
  player: string;
  handle: string;
  growth: number;
}

/** The players who built in the week of this Monday, fastest first. AI players can't win. */
function runnersOf(call: Reading, monday: Date, most?: number) {
  return call.all<Runner>`select owner as player, handle, growth
    from my_city_growth join players on players.id = owner
    where week = ${dateOf(monday)} and account is not null and not is_bot order by growth desc, grown_at, owner
    limit ${most ?? null}`;
}

export const empire_mycity_board = reads({}, async (call): Promise<MyZezoRace> => {
  const me = await call.signedInPlayer();
  const monday = startOfWeek(call.now);
  const runners = await runnersOf(call, monday, MAX_CANDIDATES);
  const persons = await establishedAmong(
    call,
    runners.map(({ player }) => player),
  );
  const last = await call.all<MyZezoRace['last'][number]>`select rank, handle, growth, prize
    from rising_cities join players on players.id = owner where week = (select max(number) from weeks) order by rank`;
  const counts = me && countsFrom((await cityOf(call, me)) ?? emptyCity(me.id, call.now));
  return {
    ends: new Date(monday.getTime() + WEEK).toISOString(),
    prizes: weeklyRace.prizes,
    now: runners
      .filter(({ player }) => persons.includes(player) || player === me?.id)
      .slice(0, MAX_SHOWN)
      .map(({ handle, growth }) => ({ handle, growth })),
    last,
    can_win: me ? await isEstablished(call, me) : null,
    counts_from: counts && counts > call.now ? counts.toISOString() : null,
  };
});

export const honourGrowth: Closing = async (call, { number: week, began, ended }) => {
  const runners = await runnersOf(call, began);
  const best = await winnersAmong(call, runners, weeklyRace.prizes.length);
  const news = [];
  const until = resultsShownUntil(ended);
  for (const [index, { player, growth }] of best.entries()) {
    const prize = weeklyRace.prizes[index] ?? 0;
    await call.insert('rising_cities', [{ week, rank: index + 1, owner: player, growth, prize }]);
    await call.pay(player, prize, 'rising city');
    const letter = prizes.myZezo.letter
      .replace('{place}', placeName(index + 1))
      .replace('{prize}', `${prize.toLocaleString('en-US')} coins`);
    news.push({ player, text: `🏁 ${letter}` });
  }
  for (const [index, { player, growth }] of runners.entries()) {
    if (best.some((winner) => winner.player === player)) continue;
    const place = `place ${index + 1} of ${runners.length}`;
    news.push({ player, text: `🏁 Your small city grew by ${growth} points last week: ${place}`, until });
  }
  await informEach(
    call,
    news.map((one) => ({ ...one, about: `rising cities ${week}`, screen: 'mycity' })),
  );
  await call.all`delete from my_city_growth where week <= ${dateOf(began)}`;
};
