import type { AgentZezoPublic, WorkingAgent } from '../../../../records/agents/work.ts';
import { CN } from '../../../../records/plots.ts';
import { STALLS } from '../../../../records/reserved-land.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { buildingsChanged } from '../../../map/showing.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';

export interface Stall extends Plot {
  /** Undefined for a free stall. */
  agent?: WorkingAgent;
}

/** If fewer agents sell, free stalls fill the market up to this number. */
const MIN_STALLS = 4;
/** The least number of free stalls. */
const MIN_FREE_STALLS = 2;

let standing = new Map<number, Stall>();
let previous: { work: unknown; map: unknown; looks: string } = { work: null, map: null, looks: '' };

export function stallAt({ x, y }: Plot) {
  return standing.get(x * CN + y);
}

/** Sorted from back to front, for a map that isn't rotated. */
export function allStalls(): Stall[] {
  return [...standing.values()];
}

/** Updates the stalls after a change of the agents or the map. Call in every frame. */
export function updateStalls(work: AgentZezoPublic | null) {
  if (!work || (previous.work === work && previous.map === ZEZO.map)) return;
  const stalls = placeAll(work.agents);
  standing = new Map(stalls.map((stall) => [stall.x * CN + stall.y, stall]));
  const looks = stalls.map(({ x, y, agent }) => [x, y, agent?.job, agent?.color].join()).join(' ');
  const isChanged = looks !== previous.looks;
  previous = { work, map: ZEZO.map, looks };
  if (isChanged) buildingsChanged();
}

function placeAll(agents: readonly WorkingAgent[]) {
  const sellers = agents.flatMap((agent): Stall[] => {
    const { on, x, y } = agent;
    return on && x !== null && y !== null && !tileAt(x, y)?.item ? [{ x, y, agent }] : [];
  });
  const occupied = new Set(sellers.map(({ x, y }) => x * CN + y));
  const free = STALLS.filter(([x, y]) => !occupied.has(x * CN + y) && !tileAt(x, y));
  const waiting = free
    .slice(0, Math.max(MIN_FREE_STALLS, MIN_STALLS - sellers.length))
    .map(([x, y]): Stall => ({ x, y }));
  return [...sellers, ...waiting].sort((one, other) => one.x + one.y - other.x - other.y);
}
