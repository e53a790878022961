/** Golden coins on the map. The first player to find one gets it. */
import { dayOf } from '../../../records/day.ts';
import { land } from '../../../records/land/land-sale.ts';
import { COINS_A_DAY } from '../../../records/leisure/golden-coins.ts';
import { CN, isBridge, isCanal, isRail, isRoad, LAND } from '../../../records/plots.ts';
import { DAY } from '../../../records/time.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { diceOf, shuffled } from '../../city/founding/dice.ts';
import { keyOf, type Point } from '../../city/plots/ground.ts';
import { goldenCoins } from '../../content/leisure/golden-coins.ts';
import { type Call, every, int, ledger, need, once, proc, reads } from '../../define.ts';
import { activityOf, countActivity } from './activities.ts';

export const foundCoins = ledger({ 'golden coin': { income: 'rent' } });

const HUNT = 'coin hunt';

const streets: Point[] = Array.from({ length: LAND * CN }, (_, index) => ({
  x: index % LAND,
  y: Math.floor(index / LAND),
})).filter(({ x, y }) => isRoad(x, y) && !isCanal(x, y) && !isBridge(x, y) && !isRail(x, y));

/** Guests see none, nor do players who have reached the daily limit. */
export const empire_hunt_list = reads({}, async (call): Promise<[number, number, number][]> => {
  const me = await call.signedInPlayer();
  if (!me || (await activityOf(call, me, HUNT)).times >= COINS_A_DAY) return [];
  const coins = await call.all<Point>`select x, y from golden_coins order by x, y`;
  return coins.map(({ x, y }, index) => [index, x, y]);
});

export const empire_hunt_claim = proc({ p_x: int, p_y: int }, async (call, { p_x, p_y }) => {
  const me = await call.me();
  const left = COINS_A_DAY - (await countActivity(call, me, HUNT));
  need(left >= 0, 'hunt_limit');
  const found = await call.one`delete from golden_coins where x = ${p_x} and y = ${p_y} returning x`;
  need(found, 'coin_gone');
  const { level } = await empireOf(call, me);
  const coins = reward('coinHunt', level, 1 / COINS_A_DAY);
  await call.pay(me.id, coins, 'golden coin');
  await recordAction(call, me, 'findCoin');
  return { coins, left };
});

/** Adds coins to the map, and replaces those on land that was sold. */
async function hideCoins(call: Call) {
  const plots = await call.all<Point>`select x, y from plots where x < ${LAND}`;
  const owned = new Set(plots.map(keyOf));
  await call.all`delete from golden_coins using plots
    where golden_coins.x = plots.x and golden_coins.y = plots.y`;
  const hidden = await call.all<Point>`select x, y from golden_coins`;
  const isTaken = new Set([...owned, ...hidden.map(keyOf)]);
  const yesterday = dayOf(new Date(call.now.getTime() - DAY));
  const played = await call.one<{ players: number }>`select count(distinct player) as players
    from doings where event = 'playDay' and day = ${yesterday}`;
  const target = Math.max(goldenCoins.least, goldenCoins.aPlayer * (played?.players ?? 0));
  const places = shuffled([...land, ...streets], diceOf(call)).filter((place) => !isTaken.has(keyOf(place)));
  await call.insert('golden_coins', places.slice(0, Math.max(0, target - hidden.length)));
}

export const firstCoins = once(hideCoins);
export const newCoins = every(3600, hideCoins);
