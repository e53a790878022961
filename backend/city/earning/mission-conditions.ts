import { LEAST_BET } from '../../../records/markets/big-game.ts';
import type { Condition } from '../../content/goals/daily-missions.ts';
import type { Player, Reading } from '../../define.ts';
import { gameOfThisWeek } from '../contests/big-game.ts';
import { canUpgrade, MOST_UPGRADES, upgradeCost } from '../economy/buildings.ts';
import { catalogue, itemByCode } from '../economy/catalogue.ts';
import { MOST_LIKES } from '../economy/hall.ts';
import { plotLimit } from '../economy/levels.ts';
import { empireOf } from '../empire.ts';
import { weekBegan } from '../hall/week.ts';
import { spareCoins } from '../land/first-shop.ts';
import { nextPlotPrice } from '../land/next-plot.ts';

/** The least that anybody pays for something to build. */
const CHEAPEST = Math.min(...catalogue.flatMap(({ cost, lvl }) => (cost && lvl === 1 ? cost : [])));

/** What a player is able to do today. */
export async function possibleFor(call: Reading, me: Player) {
  const empire = await empireOf(call, me);
  const coins = await spareCoins(call, me);
  const nextPlot = await nextPlotPrice(call, me, empire);
  const plots = await call.all<{ item: string | null; upg: number; works: boolean }>`select item, upg,
      damaged_at is null and coalesce(ready_at <= ${call.now}, true) as works
    from plots where owner = ${me.id}`;
  const liked = await call.one<{ count: number }>`select count(*) from likes
    where player = ${me.id} and week = ${weekBegan(call.now)}`;
  const shops = plots.flatMap(({ item, upg, works }) => {
    const known = itemByCode.get(item ?? '');
    return works && known?.kind === 'biz' ? { item: known, upg } : [];
  });
  const possible: Record<Condition, boolean> = {
    'collect rent': shops.length > 0,
    build: coins >= CHEAPEST && plots.some(({ item }) => !item),
    'buy land':
      nextPlot !== null && coins >= nextPlot && empire.tiles < plotLimit(empire.level, empire.perks.tier),
    upgrade: shops.some(
      ({ item, upg }) => canUpgrade(item) && upg < MOST_UPGRADES && coins >= upgradeCost(item, upg),
    ),
    // Needs begin with the first plot.
    rest: plots.length > 0,
    like: (liked?.count ?? 0) <= MOST_LIKES - 3,
    bet: call.now < (await gameOfThisWeek(call)).closes && coins >= LEAST_BET,
  };
  return possible;
}
