import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { placeAround, RING, type Round } from '../streets.ts';
import { carOn, type Owned, ridesOf } from '../vehicles.ts';
import { yachtsOut } from './boats.ts';
import { PINK } from './places.ts';

/** Cars, and the blocks that they drive around. */
const NIGHT_OWLS: readonly (readonly [model: string, ...round: Round])[] = [
  ['taxi', 5, 18, 20, 28],
  ['taxi', 10, 13, 25, 23],
  ['sports', 15, 18, 30, 33],
  ['lux', 5, 13, 15, 33],
  ['sedan', 20, 13, 30, 28],
  ['taxi', 10, 23, 30, 33],
  ['bus', 5, 13, 30, 33],
  ['police', 5, 18, 25, 33],
];
/** In cells a second. */
const CAR_SPEED = 1;
const RACE_SPEED = 2.4;

export function traffic(seconds: number): Moving[] {
  const others = NIGHT_OWLS.map(([model, ...round], index) =>
    carOn({ base: `car_${model}_`, round, travelled: CAR_SPEED * seconds + 13 * index }),
  );
  const supercars = ridesOf('supercar').map(({ ahead }) =>
    carOn({ base: 'car_super_', round: RING, travelled: distanceRaced(seconds, ahead), glow: PINK }),
  );
  return [...others, ...supercars];
}

function distanceRaced(seconds: number, ahead: number) {
  return RACE_SPEED * seconds + 90 * ahead;
}

/** Players' supercars and yachts, for the names above them. */
export function ridesOut(seconds: number): Owned[] {
  const supercars = ridesOf('supercar').map(({ ahead, ...ride }): Owned => {
    const { u, v } = placeAround(RING, distanceRaced(seconds, ahead));
    return { ride, at: [u, v], up: 22 };
  });
  return [...supercars, ...yachtsOut(seconds)];
}
