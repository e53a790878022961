import { CN, LAND } from '../../records/plots.ts';
import { slot } from '../core/slot.ts';
import { type Plot, ZEZO } from './state.ts';

/** A map that players can visit. Positions are in plots of the main city, beside which each world has its own area. */
export interface WorldRecord {
  /** The value of `ZEZO.world`. */
  number: number;
  icon: string;
  name: string;
  /** The label of its tab in the panel, if it isn't the name. */
  short?: string;
  /** The description on the departure board. Without one, no plane goes there. */
  about?: string;
  /** The picture on the departure board: a file below `/vobblehall/`. */
  postcard?: string;
  /** A button on the other maps that leads there. */
  quick?: { label: string; title: string };
  /** The text during the flight. */
  flight: string;
  /** The screen that opens on arrival. */
  panel: string;
  /** What can be tapped there, shown while nothing is selected. */
  hint?: string;
  /** How close the first look is, on a phone and on a wide map. */
  zoom: { narrow: number; wide: number };
  /** The middle of the first view. */
  look: Plot;
  /** The area that always stays in view: its first corner, and its size in plots. */
  edges: Plot & { across: number; down: number };
  /** The width of the land, in plots. The rest is open water. */
  land?: number;
  /** Whether the view can be rotated. The world has to draw its cells where `rotatedCell` puts them. */
  canTurn?: true;
  /** Loads the world's data, from take-off on, and redraws when it has arrived. */
  load?(): unknown;
  /** The plot or cell at these whole coordinates, or null if nothing can be tapped. */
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

/** The worlds that players can visit, by number. */
export const MAPS = new Map([[KORL_ZEZO.number, KORL_ZEZO]]);

/** Opens a world to all players. `WORLDS` draws it, and `worldCards` has the card of its plots. */
export const addWorld = slot((world: WorldRecord) => {
  MAPS.set(world.number, world);
});

export function worldNow() {
  return MAPS.get(ZEZO.world);
}
