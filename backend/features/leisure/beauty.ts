/** Every week, the prettiest neighbourhoods that players have built win coins. */
import { MEDALS } from '../../../records/contests/medals.ts';
import {
  type BeautyBoard,
  beautyPrizes,
  JUDGED_FROM,
  type PrettyBlock,
} from '../../../records/leisure/beauty.ts';
import { blockOf, LAND } from '../../../records/plots.ts';
import { WEEK } from '../../../records/time.ts';
import { startOfWeek } from '../../../records/week.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { itemByCode } from '../../city/economy/catalogue.ts';
import { cantWinBehind } from '../../city/hall/homes.ts';
import { establishedAmong } from '../../city/hall/persons.ts';
import type { Closing } from '../../city/hall/week.ts';
import { inform } from '../../city/players/notices.ts';
import type { Point } from '../../city/plots/ground.ts';
import { beautyPoints, pointsForCopies } from '../../content/leisure/beauty.ts';
import { ledger, type Reading, reads } from '../../define.ts';

export const beautyCoins = ledger({ 'pretty street': { income: 'rent' } });

const MAX_SHOWN = 10;

interface JudgedBuilding extends Point {
  item: string;
  owner: string;
  handle: string;
  damaged_at: Date | null;
}

function pointsFor(code: string) {
  const item = itemByCode.get(code);
  if (!item) return 0;
  const { perkAPoint, park, home, shop, service, factory } = beautyPoints;
  if (item.svc === 'industry') return factory;
  if (item.svc === 'park') return park;
  if (item.kind === 'deco') return item.perk / perkAPoint;
  if (item.kind === 'home') return home;
  return item.kind === 'biz' ? shop : service;
}

function scoreOf(buildings: JudgedBuilding[]) {
  const counts = new Map<string, number>();
  let score = 0;
  for (const { item, damaged_at } of buildings) {
    if (damaged_at) score += beautyPoints.damaged;
    else counts.set(item, (counts.get(item) ?? 0) + 1);
  }
  for (const [code, count] of counts) score += pointsForCopies(pointsFor(code), count);
  return Math.round(score);
}

/** The owners of these buildings, starting with the one who has built the most. */
function builders(buildings: JudgedBuilding[]) {
  const counts = new Map<string, { handle: string; count: number }>();
  for (const { owner, handle } of buildings)
    counts.set(owner, { handle, count: (counts.get(owner)?.count ?? 0) + 1 });
  return [...counts].sort(([, one], [, other]) => other.count - one.count);
}

interface JudgedBlock {
  block: number;
  score: number;
  buildings: JudgedBuilding[];
}

function judge(blocks: Map<number, JudgedBuilding[]>): JudgedBlock[] {
  return [...blocks]
    .filter(([, buildings]) => buildings.length >= JUDGED_FROM)
    .map(([block, buildings]) => ({ block, score: scoreOf(buildings), buildings }))
    .filter(({ score }) => score > 0)
    .sort((one, other) => other.score - one.score || one.block - other.block);
}

/** The buildings in each neighbourhood, without those of AI players. Roads and paths don't count. */
async function blocksOf(call: Reading) {
  const buildings = await call.all<JudgedBuilding>`select x, y, item, owner, handle, damaged_at
    from plots join players on players.id = owner
    where x < ${LAND} and item is not null and item not in ('big_part', 'road', 'path') and account is not null
    order by x, y`;
  const blocks = new Map<number, JudgedBuilding[]>();
  for (const building of buildings) {
    const block = blockOf(building.x, building.y);
    blocks.set(block, [...(blocks.get(block) ?? []), building]);
  }
  return blocks;
}

/** The winning neighbourhoods and their builders. Slow, as it looks for spare accounts, so the daily board skips it. */
async function prettiest(call: Reading, places: number) {
  const all = judge(await blocksOf(call));
  const owners = [...new Set(all.flatMap(({ buildings }) => buildings.map(({ owner }) => owner)))];
  const persons = new Set(await establishedAmong(call, owners));
  const built = all.map(({ block, buildings }): [number, JudgedBuilding[]] => [
    block,
    buildings.filter(({ owner }) => persons.has(owner)),
  ]);
  const cantWin = await cantWinBehind(call, [...persons]);
  const winners: string[] = [];
  const best = [];
  for (const { block, score, buildings } of judge(new Map(built))) {
    const fresh = builders(buildings).filter(
      ([owner]) => !winners.includes(owner) && !cantWin(owner, winners),
    );
    if (!fresh.length) continue;
    best.push({ block, score, builders: fresh });
    winners.push(...fresh.map(([owner]) => owner));
    if (best.length === places) break;
  }
  return best;
}

export const empire_beauty = reads({}, async (call): Promise<BeautyBoard> => {
  const judged = judge(await blocksOf(call)).slice(0, MAX_SHOWN);
  const last = await call.all<BeautyBoard['last'][number]>`select rank, block, prize from pretty_blocks
    where week = (select max(number) from weeks) order by rank`;
  const live = judged.map(
    ({ block, score, buildings }): PrettyBlock => ({
      block,
      score,
      owners: builders(buildings).map(([, { handle }]) => handle),
    }),
  );
  return { ends: new Date(startOfWeek(call.now).getTime() + WEEK).toISOString(), live, last };
});

/** Owners share a prize in proportion to their buildings. */
export const honourPrettiest: Closing = async (call, { number: week }) => {
  // After downtime, two weeks may end within days. The same neighbourhoods would win both.
  const won = await call.one`select from pretty_blocks join weeks on number = week
    where closed_at > ${new Date(call.now.getTime() - WEEK / 2)} limit 1`;
  if (won) return;
  const best = await prettiest(call, beautyPrizes.length);
  for (const [index, { block, builders: owners }] of best.entries()) {
    const prize = beautyPrizes[index] ?? 0;
    await call.insert('pretty_blocks', [{ week, rank: index + 1, block, prize }]);
    const built = owners.reduce((sum, [, { count }]) => sum + count, 0);
    for (const [owner, { count }] of owners) {
      const coins = Math.floor((prize * count) / built);
      await call.pay(owner, coins, 'pretty street');
      const text = `${MEDALS[index]} Your neighbourhood was among the prettiest · +${inCoins(coins)}`;
      await inform(call, [owner], { about: 'pretty street', text, screen: 'beauty' });
    }
  }
};
