import { PARK_SIDE } from '../../../../records/worlds/zire-vivi/ground.ts';
import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { sprDir } from '../../../map/pictures/facings.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { SURROUNDING_CELLS } from './around.ts';
import { STREET_ROW } from './land/street.ts';
import { facingOf, moverAt, pkP } from './places.ts';

const VEHICLES = ['bus', 'taxi', 'sedan', 'van', 'hatch', 'suv'];
/** In cells a second. */
const SPEED = 1.1;
const [FROM, LONG] = [-SURROUNDING_CELLS - 0.5, PARK_SIDE + 2 * SURROUNDING_CELLS];
/** Cells over which cars fade at both ends of the street. */
const FADE_DISTANCE = 2;

export function traffic(seconds: number): Moving[] {
  return VEHICLES.map((vehicle, index) => {
    const direction = index % 2 ? -1 : 1;
    const distance = (SPEED * seconds + (index * LONG) / VEHICLES.length) % LONG;
    const u = direction > 0 ? FROM + distance : FROM + LONG - distance;
    const v = STREET_ROW + (direction > 0 ? 0.34 : -0.34);
    const draw = (surface: Surface, x: number, y: number) => {
      surface.globalAlpha = Math.min(1, distance / FADE_DISTANCE, (LONG - distance) / FADE_DISTANCE);
      if (lamplight())
        shine(surface, glowImg(255, 214, 140), 0.5 * lamplight(), ...pkP(u + 0.8 * direction, v), 52, 26);
      sprDir(surface, `car_${vehicle}_`, facingOf(direction, 0), x, y);
      surface.globalAlpha = 1;
    };
    return moverAt([u, v], draw, { nearer: 0.2, height: 40 });
  });
}
