import type { PlotTile } from '../../../../records/city.ts';
import { MAX_RENT_DAYS } from '../../../../records/rent.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { type BuildingGroup, isFixed, itemOf, onRoad } from '../../land/building-rules.ts';
import { gainOfServices, siteFor } from '../../land/new-land/first-land.ts';
import { hasRoad, ownLand, wantsRoad } from './own-land.ts';
import { roadPlan } from './road-plan.ts';

export interface ManagerTip {
  icon: string;
  title: string;
  text: string;
  target?: PlotTile | undefined;
  kind?: BuildingGroup;
  act?: 'roads' | 'collect';
}

const MAX_TIPS = 3;
const MIN_RENT = 500;

export function tips(): ManagerTip[] {
  const own = ownLand();
  const pending = ZEZO.me?.pending ?? 0;
  const empty = own.filter((tile) => !tile.item && !isFixed(tile));
  const items = own.flatMap(({ item }) => (item && ZEZO.byCode[item] ? itemOf(item) : []));
  const count = (kind: string) => items.filter((item) => item.kind === kind).length;
  const found = [
    withoutRoad(own.filter((tile) => wantsRoad(tile) && !hasRoad(tile))),
    emptyLand(empty),
    pending >= MIN_RENT && {
      icon: '🏦',
      title: `${coins(pending)} rent is waiting`,
      text: `Rent stops growing after ${MAX_RENT_DAYS} days: collect it and build.`,
      act: 'collect' as const,
    },
    count('biz') >= 3 &&
      !count('home') && {
        icon: '🏠',
        title: 'No homes yet',
        text: 'Homes raise the rent of all your businesses.',
        target: siteFor('home'),
        kind: 'home' as const,
      },
    own.length > 0 && !items.some(({ svc }) => svc && svc !== 'industry') && withoutService(),
    !own.length && {
      icon: '📍',
      title: 'Get your first plot',
      text: 'Tap a free plot on the map. A parcel is cheaper per plot and gives room for a street of your own.',
    },
  ];
  return found.filter((tip) => tip !== false && tip !== undefined).slice(0, MAX_TIPS);
}

/** Buildings lose their road if its owner sells it. They still earn the same, so the tip never suggests to buy land. */
function withoutRoad(buildings: PlotTile[]): ManagerTip | undefined {
  const [target] = buildings;
  if (!target || !roadPlan().tiles.length) return;
  const isOne = buildings.length === 1;
  const title = isOne
    ? "1 building doesn't touch a road"
    : `${buildings.length} buildings don't touch a road`;
  const problem = isOne ? 'Its road is gone.' : 'Their roads are gone.';
  const text = `${problem} I can lay the free roads on your empty plots for you.`;
  return { icon: '🛣️', title, text, target, act: 'roads' };
}

/** No tip if all empty plots are too far from the player's shops, or if existing services already cover them. */
function withoutService(): ManagerTip | undefined {
  const target = siteFor('svc');
  if (target && !gainOfServices(target)) return;
  return {
    icon: '🏫',
    title: 'No city service yet',
    text: 'A park, school or police station raises the rent of everything around it.',
    target,
    kind: 'svc',
  };
}

function emptyLand(empty: PlotTile[]): ManagerTip | undefined {
  const ready = empty.filter(({ x, y }) => onRoad(x, y));
  if (ready.length)
    return {
      icon: '🏗️',
      title: `${ready.length} empty ${ready.length === 1 ? 'plot' : 'plots'} on a road`,
      text: 'Build a business there: every business earns rent every day.',
      target: ready[0],
    };
  if (empty.length)
    return {
      icon: '🛣️',
      title: 'Your empty plots have no road yet',
      text: 'Make one of them a road (free), then build next to it.',
      target: empty[0],
    };
}
