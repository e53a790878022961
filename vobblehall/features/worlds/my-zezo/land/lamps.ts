import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { drawLamp, type Lamp, lightBelow } from '../../../../map/ground/street-lamps.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { land } from '../places.ts';
import type { Tile } from '../state.ts';
import { DIRECTIONS, streets } from './streets.ts';

/** The distance from the middle of the street, in tiles. */
const LAMP_OFFSET = 0.43;

/** Every third street tile has a lamp, if it has a sidewalk. */
function lampOn([x, y]: Tile): Lamp | undefined {
  if ((x + y) % 3) return;
  const closed = DIRECTIONS.filter(([dx, dy]) => !streets().has(x + dx, y + dy));
  const side = closed[(x + 2 * y) % closed.length];
  if (!side) return;
  const [dx, dy] = land().rotatedDirection(...side);
  return { dx: LAMP_OFFSET * dx, dy: LAMP_OFFSET * dy, towards: [-dx, -dy] };
}

export function streetLamps(): StaticObject[] {
  const { project, depth } = land();
  return streets().tiles.flatMap((tile) => {
    const lamp = lampOn(tile);
    if (!lamp) return [];
    const [x, y] = project(...tile);
    const draw = (surface: Surface) => drawLamp(surface, lamp, x, y);
    return [{ depth: depth(...tile) + lamp.dx + lamp.dy, x, y, wide: 60, tall: 50, draw }];
  });
}

export function lightStreets(surface: Surface, { left, top, right, bottom }: Bounds) {
  if (!lamplight()) return;
  for (const tile of streets().tiles) {
    const [x, y] = land().project(...tile);
    if (x < left - 2 * TW || x > right + 2 * TW || y < top - 2 * TH || y > bottom + 2 * TH) continue;
    const lamp = lampOn(tile);
    if (lamp) lightBelow(surface, lamp, x, y);
  }
}
