/** AI players slowly develop their land. */

import { buildingRefund, needsRoad, upgradeCost } from '../../../records/buildings.ts';
import { type CatalogItem, CITY_ACCOUNT } from '../../../records/city.ts';
import { freeShare, isFree, surroundingPlots, whyNotBuy } from '../../../records/land/land-sale.ts';
import { blockOf, ISLAND, zoneXY } from '../../../records/plots.ts';
import type { Call, Player } from '../../define.ts';
import { payRent, rentsOf } from '../coins/rents.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { empireOf } from '../empire.ts';
import { type Dice, pick, seededDice, shuffled } from '../founding/dice.ts';
import { codesAt } from '../founding/sites.ts';
import { addBuildingNews } from '../hall/news.ts';
import { pricesOf, registerFor } from '../land/land-register.ts';
import { sellLand } from '../land/land-sale.ts';
import { newBuilding, ownBuilding, placeBuilding, touchesRoad } from '../plots/buildings.ts';
import { constructionFor, startUpgrade } from '../plots/construction.ts';
import type { Point } from '../plots/ground.ts';
import { takeDown } from '../plots/take-down.ts';

/** AI players only build where this share of the neighbourhood's land is free. */
const MIN_FREE_SHARE = 1 / 3;

/** An AI player with coins to spend. */
interface Turn {
  call: Call;
  owner: Player;
  level: number;
  dice: Dice;
}

interface OwnBuilding extends Point {
  item: CatalogItem;
  upg: number;
}

export function aiPlayersOf(call: Call) {
  return call.all<Player>`select * from players where is_neighbour
    and handle <> ${CITY_ACCOUNT} and id in (select owner from plots) order by handle`;
}

/** Only includes finished buildings that take a single plot and aren't for sale. */
async function buildingsOf(call: Call, owner: Player, kinds: CatalogItem['kind'][]): Promise<OwnBuilding[]> {
  const plots = await call.all<Point & { item: string; upg: number }>`select x, y, item, upg from plots
    where owner = ${owner.id} and item is not null and listing is null
      and coalesce(ready_at <= ${call.now}, true) order by x, y`;
  return plots.flatMap(({ item: code, ...plot }) => {
    const item = itemByCode.get(code);
    return item?.size === 1 && kinds.includes(item.kind) ? [{ ...plot, item }] : [];
  });
}

/** Buildings that suit the district. */
function suitableBuildings({ x, y }: Point, level: number, coins: number) {
  return codesAt({ x, y })
    .flatMap((code) => itemByCode.get(code) ?? [])
    .filter(({ size, lvl, cost }) => size === 1 && lvl <= level && cost <= coins)
    .filter(({ zone }) => !zone || zone === zoneXY(x, y));
}

async function buildNextDoor({ call, owner, level, dice }: Turn) {
  const home = pick(
    await call.all<Point>`select x, y from plots where owner = ${owner.id} and x < ${ISLAND} order by x, y`,
    dice,
  );
  if (!home) return false;
  const register = await registerFor(call, owner, [home]);
  const block = blockOf(home.x, home.y);
  const [spot] = shuffled(surroundingPlots(home), dice)
    .filter((point) => blockOf(point.x, point.y) === block && isFree(point, register))
    .filter((point) => !whyNotBuy([point], register));
  if (!spot || freeShare(block, register) < MIN_FREE_SHARE) return false;
  const [price = 0] = pricesOf([spot], register);
  const isReached = await touchesRoad(call, [spot]);
  const wishes = suitableBuildings(spot, level, owner.balance / 2 - price);
  const item = pick(
    wishes.filter((wish) => needsRoad(wish) === isReached),
    dice,
  );
  if (!item) return false;
  await sellLand(call, [spot], register);
  if (item.cost) await call.pay(owner.id, -item.cost, 'building');
  await placeBuilding(call, [spot], {
    ...newBuilding(item, call.now),
    ...constructionFor('build', item.cost, call.now),
  });
  await addBuildingNews(call, owner, item, spot);
  return true;
}

async function rebuild({ call, owner, level, dice }: Turn) {
  const candidates = (await buildingsOf(call, owner, ['home', 'biz'])).filter(({ upg }) => !upg);
  for (const { x, y, item } of shuffled(candidates, dice)) {
    const better = pick(
      suitableBuildings({ x, y }, level, owner.balance / 2).filter(
        ({ kind, svc, cost }) => kind === item.kind && svc === item.svc && cost > item.cost,
      ),
      dice,
    );
    if (!better) continue;
    await call.pay(owner.id, buildingRefund(item) - better.cost, 'building');
    const building = await ownBuilding(call, owner, { x, y }, 'nothing_here');
    await takeDown(call, building);
    const works = constructionFor('build', better.cost, call.now);
    await placeBuilding(call, [{ x, y }], { ...newBuilding(better, call.now), ...works });
    await addBuildingNews(call, owner, better, { x, y });
    return true;
  }
  return false;
}

async function upgrade({ call, owner, dice }: Turn) {
  const shops = await buildingsOf(call, owner, ['biz']);
  const shop = pick(
    shops.filter(({ item, upg }) => upgradeCost(item, upg) <= owner.balance / 2),
    dice,
  );
  if (!shop) return false;
  await call.pay(owner.id, -upgradeCost(shop.item, shop.upg), 'upgrade');
  await startUpgrade(call, shop, shop.item);
  return true;
}

/** One AI player collects the rent, and invests a part of it. */
export async function developOne(call: Call, aiPlayers: Player[]) {
  const dice = seededDice(Math.floor(call.now.getTime() / 1000) % 1_000_000);
  const aiPlayer = pick(aiPlayers, dice);
  if (!aiPlayer) return;
  const empire = await empireOf(call, aiPlayer);
  const { businesses } = await rentsOf(call, aiPlayer, empire);
  const rent = await payRent(call, aiPlayer, businesses);
  const owner = { ...aiPlayer, balance: aiPlayer.balance + rent };
  for (const improve of shuffled([buildNextDoor, rebuild, upgrade], dice)) {
    if (await improve({ call, owner, level: empire.level, dice })) return;
  }
}
