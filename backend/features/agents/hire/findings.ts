import { adjacentPlots } from '../../../../records/land/land-sale.ts';
import { isRoad } from '../../../../records/plots.ts';
import { MAX_RENT_DAYS } from '../../../../records/rent.ts';
import { DAY } from '../../../../records/time.ts';
import { ownersShare, rentsOf } from '../../../city/coins/rents.ts';
import { levels } from '../../../city/economy/levels.ts';
import { isBesideStreet, keyOf } from '../../../city/plots/ground.ts';
import type { Finding } from '../../../content/agents/for-hire.ts';
import { hungerOf } from '../../leisure/hunger.ts';
import { bargains } from './bargains.ts';
import { bills } from './bills.ts';
import type { AdviceFinder, Case } from './case.ts';
import { clanPlan } from './clan-plan.ts';
import { nearGoals } from './goals.ts';
import { jobAdvice } from './job-advice.ts';
import { shareRules } from './share-rules.ts';

/** Rent stops accumulating after this time. */
const MAX_RENT_TIME_MS = MAX_RENT_DAYS * DAY;

export const findings: Record<Finding, AdviceFinder> = {
  bills: { find: bills, isPrivate: true },
  till: { find: till, isPrivate: true },
  repairs: { moves: ['repair'] },
  shops: { moves: ['shop'], find: plotsWithoutStreet },
  homes: { moves: ['home'] },
  services: { moves: ['service'] },
  decorations: { moves: ['decoration'] },
  upgrades: { moves: ['upgrade'] },
  land: { moves: ['land'] },
  level: { find: nextLevel },
  bargains: { find: bargains },
  clan: { find: clanPlan },
  jobs: { find: jobAdvice },
  goals: { find: nearGoals, isPrivate: true },
  shares: { find: shareRules },
};

async function till({ call, me, empire, isOwn }: Case) {
  if (!isOwn) return {};
  const { businesses } = await rentsOf(call, me, empire);
  const { mult } = await hungerOf(call, me);
  const lostRent = Math.round(ownersShare(businesses, 'rent') * (1 / mult - 1));
  const hungry = lostRent ? [{ about: 'hunger', coins: lostRent, part: Math.round(100 * (1 - mult)) }] : [];
  const coins = ownersShare(businesses, 'waiting');
  const full = await call.one<{ count: number }>`select count(*) as count from plots join items on code = item
    where owner = ${me.id} and hold_min <= ${empire.perks.hold} and damaged_at is null and rent_from < ${new Date(call.now.getTime() - MAX_RENT_TIME_MS)}`;
  if (full?.count) return { notes: [...hungry, { about: 'fullTill', count: full.count }] };
  // Rent of less than an hour isn't worth mentioning. A rent collector may have just come.
  const isWorthIt = coins > ownersShare(businesses, 'rent') / 24;
  return { notes: isWorthIt ? [...hungry, { about: 'till', coins }] : hungry };
}

async function nextLevel({ empire }: Case) {
  const { level, value } = empire;
  const worth = levels[level]?.[0];
  if (!worth) return { notes: [{ about: 'topLevel' }] };
  return { notes: [{ about: 'level', level: level + 1, worth, missing: worth - value }] };
}

/** Finds an empty plot without street access that a road on the plot next to it would connect. */
async function plotsWithoutStreet({ call, plots }: Case) {
  const roads = await call.all<{ x: number; y: number }>`select x, y from plots where item = 'road'`;
  const roadKeys = new Set(roads.map(keyOf));
  const empty = plots.filter(({ item }) => item === null);
  const isReached = (plot: { x: number; y: number }) => isBesideStreet([plot], roadKeys);
  for (const plot of empty.filter((each) => !isReached(each))) {
    const between = adjacentPlots(plot).find(
      (side) => empty.some(({ x, y }) => x === side.x && y === side.y) && isReached(side),
    );
    if (!between || isRoad(between.x, between.y)) continue;
    const place = { x: String(plot.x), y: String(plot.y) };
    return { notes: [{ about: 'noStreet', ...place, roadX: String(between.x), roadY: String(between.y) }] };
  }
  return {};
}
