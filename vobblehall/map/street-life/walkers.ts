import { CITY_ACCOUNT, type PlotTile } from '../../../records/city.ts';
import { CN } from '../../../records/plots.ts';
import { randomBetween, randomItem } from '../../shared/chance.ts';
import type { Plot } from '../state.ts';
import { anyPlot } from './lanes.ts';
import { type Pedestrian, pedestrian } from './walking.ts';

/** A player who owns a plot, and is out for a walk. */
export interface Walker extends Pedestrian {
  who: string;
  /** When their chat ends. They stand still until then. */
  pause: number;
  bub: Bubble | null;
}

/** An emoji above a person, from one time to another. */
export interface Bubble {
  from: number;
  until: number;
  emoji: string;
}

export interface Citizen extends Pedestrian {
  /** Determines the looks, and the colour of the clothes if there is no sprite. */
  key: string;
  c: string;
}

const CITIZENS = 120;
const CLOTHES = ['#3b82f6', '#e84142', '#f5c542', '#2fbf71', '#a259ff', '#ffffff', '#ff9f43'];

/** All players who own a plot, starting beside it. Those who are already out walk on. */
export function walkersInit(before: readonly Walker[], map: Record<string, PlotTile>) {
  const out = new Map(before.map((walker) => [walker.who, walker]));
  const homes = new Map<string, Plot>();
  for (const { handle, x, y } of Object.values(map))
    if (handle && handle !== CITY_ACCOUNT && x < CN && !homes.has(handle)) homes.set(handle, { x, y });
  return Array.from(
    homes,
    ([handle, home]): Walker =>
      out.get(handle) ?? {
        ...pedestrian(home, randomBetween(0.01, 0.014)),
        who: handle,
        pause: 0,
        bub: null,
      },
  );
}

export function citizens() {
  return Array.from(
    { length: CITIZENS },
    (_, index): Citizen => ({
      ...pedestrian(anyPlot(), randomBetween(0.006, 0.012)),
      key: `citizen ${index}`,
      c: randomItem(CLOTHES),
    }),
  );
}
