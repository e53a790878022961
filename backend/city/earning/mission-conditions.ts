import { canUpgrade, MAX_UPGRADES, missingKorl, upgradeCost } from '../../../records/buildings.ts';
import { MIN_BET } from '../../../records/contests/big-game.ts';
import { nextMidnight } from '../../../records/day.ts';
import { shiftRules } from '../../../records/leisure/jobs.ts';
import { cityLikes } from '../../../records/players/likes.ts';
import { HOUR } from '../../../records/time.ts';
import type { Condition } from '../../content/goals/daily-missions.ts';
import type { Player, Reading } from '../../define.ts';
import { gameNow } from '../contests/big-game.ts';
import { catalogue, itemByCode } from '../economy/catalogue.ts';
import { plotLimit } from '../economy/levels.ts';
import { empireOf } from '../empire.ts';
import { isEstablished } from '../hall/persons.ts';
import { weekBegan } from '../hall/week.ts';
import { spareCoins } from '../land/first-shop.ts';
import { nextPlotPrice } from '../land/next-plot.ts';

const CHEAPEST = Math.min(...catalogue.flatMap(({ cost, lvl }) => (cost && lvl === 1 ? cost : [])));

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
    const shop = itemByCode.get(item ?? '');
    return works && shop?.kind === 'biz' && !missingKorl(shop, empire.perks.hold) ? { item: shop, upg } : [];
  });
  const possible: Record<Condition, boolean> = {
    ...(await leisureFor(call, me, coins)),
    'collect rent': shops.length > 0 && me.balance >= 0,
    build: coins >= CHEAPEST && plots.some(({ item }) => !item),
    'buy land':
      nextPlot !== null && coins >= nextPlot && empire.tiles < plotLimit(empire.level, empire.perks.tier),
    upgrade: shops.some(
      ({ item, upg }) => canUpgrade(item) && upg < MAX_UPGRADES && coins >= upgradeCost(item, upg),
    ),
    // Players have no needs before their first plot.
    rest: plots.length > 0,
    like: (liked?.count ?? 0) <= cityLikes.aWeek - 3,
    bet: coins >= MIN_BET && (await canBet(call, me)),
  };
  return possible;
}

/** On Mondays, bets close hours before the day ends. */
async function canBet(call: Reading, { id }: Player) {
  const { week, closes } = await gameNow(call);
  return (
    nextMidnight(call.now) <= closes &&
    !(await call.one`select week from bets where week = ${week} and player = ${id}`)
  );
}

async function leisureFor(call: Reading, me: Player, coins: number) {
  const { id } = me;
  const since = new Date(call.now.getTime() - shiftRules.hours * HOUR);
  const found = await call.one<{ food: boolean; job: boolean; coin: boolean }>`select
    exists (select from foods left join pantry on pantry.code = foods.code and player = ${id}
      where kind not in ('seed', 'supply') and (qty > 0 or buy <= ${coins})) as food,
    exists (select from jobs_offered join plots using (building) join players on players.id = owner
      where owner <> ${id} and damaged_at is null and balance >= wage
        and (is_neighbour or ${await isEstablished(call, me)}::boolean) and not exists (
        select from shifts where shifts.building = plots.building and at > ${since})) as job,
    exists (select from golden_coins) as coin`;
  const { food = false, job = false, coin = false } = found ?? {};
  return { eat: food, work: job, 'find a coin': coin };
}
