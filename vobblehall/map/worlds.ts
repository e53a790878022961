import { CN, LAND } from '../../records/plots.ts';
import { slot } from '../core/slot.ts';
import { type Plot, ZEZO } from './state.ts';

/**
 * All that the game needs to know of a map to offer flights there and to show where the player is. Places are given in
 * plots as the main city counts them, so every world lies elsewhere beside it.
 */
export interface WorldRecord {
  /** What `world` of the city's state is there. */
  number: number;
  icon: string;
  name: string;
  /** The name of its tab in the panel; the whole name where none is given. */
  short?: string;
  /** What the departures tell of it. No plane goes there without. */
  about?: string;
  /** What the departures show of it: a file below `/vobblehall/`. */
  postcard?: string;
  /** A button on the other maps that leads there. */
  quick?: { label: string; title: string };
  /** What is read during the flight. */
  flight: string;
  /** The screen that opens at arrival. */
  panel: string;
  /** What can be tapped there, for whoever has selected nothing. */
  hint?: string;
  /** How close the first look is, on a phone and on a wide map. */
  zoom: { narrow: number; wide: number };
  /** In the middle of the first look. */
  look: Plot;
  /** The part that is never lost from sight: its first corner and how many plots follow. */
  edges: Plot & { across: number; down: number };
  /** How many of them across are land, where the others are open water. */
  land?: number;
  /** Its view can be turned by quarters. The world draws its cells where `seenCell` puts them. */
  canTurn?: true;
  /** Reads what the world needs, from take-off on, and draws again when the answer has come. */
  load?(): unknown;
  /** The plot, or the world's own cell, at these whole coordinates; null where nothing can be tapped. */
  cellAt(x: number, y: number): Plot | null;
}

export const KORL_ZEZO: WorldRecord = {
  number: 0,
  icon: '🏙️',
  name: 'Korl Zezo',
  flight: 'Flying back to Korl Zezo…',
  panel: 'emp',
  zoom: { narrow: 0.42, wide: 0.62 },
  look: { x: 35.5, y: 35.5 },
  edges: { x: 0, y: 0, across: CN, down: CN },
  land: LAND,
  canTurn: true,
  cellAt: (x, y) => (x >= 0 && y >= 0 && x < CN && y < CN ? { x, y } : null),
};

/** The worlds that players can visit by their number, in the order in which they were added. */
export const MAPS = new Map([[KORL_ZEZO.number, KORL_ZEZO]]);

/**
 * Opens a world to everybody: from now on it stands on the departures, the bar and the list of maps. Its drawing goes
 * into `WORLDS` and the card of its plots into `worldCards`.
 */
export const addWorld = slot((world: WorldRecord) => {
  MAPS.set(world.number, world);
});

/** The world on screen. */
export function worldNow() {
  return MAPS.get(ZEZO.world);
}
