import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { spot } from '../../../../map/shapes/paint.ts';
import { facingOf, moverAt, onLake } from '../places.ts';
import type { RoutePosition } from '../routes.ts';
import { grazingPlace, PASTURES, type Pasture } from '../standing/pastures.ts';

/** Pictures per step. */
const STEPS = 4;
/** Seconds between two places in the grass, and the speed on the way in cells a second. */
const GRAZING_SECONDS = 17;
const SPEED = 0.45;
const DUCKS = 7;
/** Seconds that the kayak takes for a round of the lake. */
const LAP_SECONDS = 75;

export function animalsOutside(seconds: number): Moving[] {
  const grazing = PASTURES.flatMap((pasture) =>
    Array.from({ length: pasture.count }, (_, index) => graze(pasture, index, seconds)),
  );
  return [...grazing, paddle(seconds), ...Array.from({ length: DUCKS }, (_, index) => swim(index, seconds))];
}

/** Draws an animal after a number of steps. Without steps, it stands and eats. */
export function animal(code: string, { u, v, du, dv }: RoutePosition, steps?: number) {
  const pose = steps === undefined ? 'eat' : Math.floor(steps * STEPS) % STEPS;
  const facing = facingOf(du, dv);
  return moverAt([u, v], (surface, x, y) => void sprDir(surface, `${code}_${pose}_`, facing, x, y), {
    nearer: 0.2,
  });
}

function graze(pasture: Pasture, index: number, seconds: number) {
  const time = seconds / GRAZING_SECONDS + hsh(index, pasture.u) / 1000;
  const [moves, elapsed] = [Math.floor(time), (time % 1) * GRAZING_SECONDS];
  const from = grazingPlace(pasture, index, moves);
  const to = grazingPlace(pasture, index, moves + 1);
  const [du, dv] = [to[0] - from[0], to[1] - from[1]];
  const share = Math.min(1, (elapsed * SPEED) / (Math.hypot(du, dv) || 1));
  const place = { u: from[0] + du * share, v: from[1] + dv * share, du, dv };
  return animal(pasture.animal, place, share < 1 ? 1.6 * elapsed : undefined);
}

/** Ducks swim around the lake in a row. */
function swim(index: number, seconds: number) {
  const angle = 0.035 * seconds - 0.11 * index + (index > 3 ? 2.6 : 0);
  const away = 0.52 + 0.05 * Math.sin(3 * angle) + (index % 2 ? 0.03 : 0);
  const [u, v] = onLake(away, angle);
  const [nextU, nextV] = onLake(away, angle + 0.02);
  const facing = facingOf(nextU - u, nextV - v);
  return moverAt([u, v], (surface, x, y) => {
    spot(surface, 'rgba(255,255,255,.3)', x, y + 1, 7, 2.2);
    sprDir(surface, 'an_duck_', facing, x, y + 0.5 * Math.sin(3 * seconds + index), index % 4 ? 0.7 : 1);
  });
}

/** A kayak goes around the lake in the other direction. */
function paddle(seconds: number) {
  const angle = (-2 * Math.PI * seconds) / LAP_SECONDS;
  const [u, v] = onLake(0.66, angle);
  const [nextU, nextV] = onLake(0.66, angle - 0.02);
  return moverAt([u, v], (surface, x, y) => {
    spot(surface, 'rgba(255,255,255,.3)', x, y + 2, 15, 4);
    sprDir(surface, 'boat_kayak_', facingOf(nextU - u, nextV - v), x, y + 0.6 * Math.sin(2 * seconds), 1.3);
  });
}
