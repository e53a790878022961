import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { person } from '../../../../map/street-life/person.ts';
import type { View } from '../../../../map/view/view.ts';
import { randomBetween, randomItem } from '../../../../shared/chance.ts';
import { DIRECTIONS, streets } from '../land/streets.ts';
import { land } from '../places.ts';
import { mcCur, type Tile } from '../state.ts';

interface Walker {
  key: string;
  tile: Tile;
  heading: number;
  /** 1 if the houses are on the right, -1 on the left. */
  side: 1 | -1;
  /** The position relative to the tile's middle, and the distance walked, in tiles. */
  at: Tile;
  walked: number;
  pace: number;
}

const MAX_PEOPLE = 220;
/** Residents per person outside. */
const RESIDENTS_PER_PERSON = 9;
/** The share of people who are outside at night. */
const NIGHT_SHARE = 0.35;
/** The distance of sidewalks from the middle of the street, in tiles. */
const SIDEWALK_OFFSET = 0.42;
const STRIDE = 0.27;

let walkers: Walker[] = [];
let born = 0;

/** Moves all people, and adjusts their number to the population. */
export function walk(seconds: number) {
  const awake = CUR.night > 0.7 ? NIGHT_SHARE : 1;
  const target = Math.round(awake * Math.min(MAX_PEOPLE, (mcCur()?.stats.pop ?? 0) / RESIDENTS_PER_PERSON));
  walkers = walkers.filter(({ tile }) => streets().has(...tile)).slice(0, target);
  for (let tries = 0; tries < 8 && walkers.length < target; tries++) addWalker();
  for (const walker of walkers) moveWalker(walker, walker.pace * seconds);
}

function ahead([x, y]: Tile, heading: number): Tile {
  const [dx, dy] = DIRECTIONS[(heading + 4) % 4] as Tile;
  return [x + dx, y + dy];
}

function hasSidewalk({ tile, heading, side }: Pick<Walker, 'tile' | 'heading' | 'side'>) {
  const { has } = streets();
  return has(...tile) && !has(...ahead(tile, heading + side));
}

function addWalker() {
  const { tiles } = streets();
  if (!tiles.length) return;
  const start = {
    tile: randomItem(tiles),
    heading: randomItem([0, 1, 2, 3]),
    side: randomItem([1, -1] as const),
  };
  if (!hasSidewalk(start)) return;
  const at = ahead([0, 0], start.heading + start.side);
  walkers.push({
    ...start,
    key: `neighbour ${born++}`,
    at: [SIDEWALK_OFFSET * at[0], SIDEWALK_OFFSET * at[1]],
    walked: 0,
    pace: randomBetween(0.2, 0.32),
  });
}

/** Follows the sidewalk, and turns around the corner at its end. */
function moveWalker(walker: Walker, step: number) {
  const { has } = streets();
  const [dx, dy] = ahead([0, 0], walker.heading);
  const [x, y] = [walker.at[0] + step * dx, walker.at[1] + step * dy];
  const along = x * dx + y * dy;
  walker.at = [x, y];
  walker.walked += step;
  const next = ahead(walker.tile, walker.heading);
  const isOpen = has(...next);
  if (!isOpen && along >= SIDEWALK_OFFSET) walker.heading = (walker.heading - walker.side + 4) % 4;
  else if (isOpen && along >= 0.5) {
    walker.tile = next;
    walker.at = [x - dx, y - dy];
  } else if (
    along >= -SIDEWALK_OFFSET &&
    along < 0 &&
    has(...ahead(walker.tile, walker.heading + walker.side))
  )
    walker.heading = (walker.heading + walker.side + 4) % 4;
}

export function peopleOutside({ zoom }: View): Moving[] {
  // When zoomed out, people would be too small to see.
  if (zoom < 0.55) return [];
  const { moverAt, facingOf } = land();
  return walkers.map(({ key, tile, heading, at, walked }) => {
    const figure = {
      key,
      facing: facingOf(...ahead([0, 0], heading)),
      ph: (walked / STRIDE) * 2 * Math.PI,
      colour: '#3b82f6',
    };
    const draw = (surface: Surface, x: number, y: number) => person(surface, x, y, figure);
    return moverAt([tile[0] + at[0], tile[1] + at[1]], draw, { nearer: 0.05 });
  });
}
