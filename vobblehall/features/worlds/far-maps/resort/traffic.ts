import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import { type Surface, spot } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { facingOf, moverAt } from '../places.ts';
import { placeAround, RING, type Round } from '../streets.ts';
import { carOn, type Owned, ridesOf } from '../vehicles.ts';
import { HELIPAD } from './places.ts';

/** Cars, and the blocks that they drive around. */
const GUESTS: readonly (readonly [model: string, ...round: Round])[] = [
  ['suv', 10, 18, 25, 28],
  ['bus', 5, 13, 30, 33],
  ['van', 15, 13, 30, 23],
  ['pickup', 5, 18, 20, 33],
  ['hatch', 10, 13, 20, 28],
  ['suv', 20, 18, 30, 33],
];
/** In cells a second. */
const CAR_SPEED = 0.8;
const RACE_SPEED = 1.4;
/** The height of helicopters in world pixels, and the radius of their circle in cells. */
const ALTITUDE = 88;
const CIRCLE_RADIUS = 4;

export function traffic(seconds: number): Moving[] {
  const guests = GUESTS.map(([model, ...round], index) =>
    carOn({ base: `car_${model}_`, round, travelled: CAR_SPEED * seconds + 11 * index }),
  );
  const snowmobiles = ridesOf('snowmobile').map(({ ahead }) =>
    carOn({ base: 'snowmobile_', round: RING, travelled: distanceRaced(seconds, ahead) }),
  );
  return [...guests, ...snowmobiles, ...ridesOf('heli').map(({ ahead }) => helicopter(seconds, ahead))];
}

/** Players' snowmobiles and helicopters, for the names above them. */
export function ridesOut(seconds: number): Owned[] {
  const snowmobiles = ridesOf('snowmobile').map(({ ahead, ...ride }): Owned => {
    const { u, v } = placeAround(RING, distanceRaced(seconds, ahead));
    return { ride, at: [u, v], up: 26 };
  });
  const helicopters = ridesOf('heli').map(
    ({ ahead, ...ride }): Owned => ({ ride, at: flown(seconds, ahead), up: ALTITUDE + 44 }),
  );
  return [...snowmobiles, ...helicopters];
}

function distanceRaced(seconds: number, ahead: number) {
  return RACE_SPEED * seconds + 90 * ahead;
}

/** The angle around the helipad, in radians. */
function helicopterAngle(seconds: number, ahead: number) {
  return 0.25 * seconds + 2 * Math.PI * ahead;
}

function flown(seconds: number, ahead: number): Cell {
  const angle = helicopterAngle(seconds, ahead);
  return [HELIPAD.u - 1 + CIRCLE_RADIUS * Math.cos(angle), HELIPAD.v + CIRCLE_RADIUS * Math.sin(angle)];
}

function helicopter(seconds: number, ahead: number): Moving {
  const angle = helicopterAngle(seconds, ahead);
  const facing = facingOf(-Math.sin(angle), Math.cos(angle));
  const draw = (surface: Surface, x: number, y: number) => {
    spot(surface, 'rgba(30,50,90,.2)', x, y, 17, 7);
    const top = y - ALTITUDE - 3 * Math.sin(2 * seconds + ahead);
    sprDir(surface, 'heli_', facing, x, top, 1.25);
    spot(surface, 'rgba(40,48,66,.22)', x, top - 25, 30, 9);
  };
  return { ...moverAt(flown(seconds, ahead), draw, { height: ALTITUDE + 60 }), depth: 200 };
}
