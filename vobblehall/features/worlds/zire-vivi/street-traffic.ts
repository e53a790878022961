import { PARK_SIDE } from '../../../../records/worlds/zire-vivi/ground.ts';
import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { sprDir } from '../../../map/pictures/facings.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { AROUND } from './around.ts';
import { STREET } from './land/street.ts';
import { facingOf, moverAt, pkP } from './places.ts';

const VEHICLES = ['bus', 'taxi', 'sedan', 'van', 'hatch', 'suv'];
/** In cells a second. */
const SPEED = 1.1;
const [FROM, LONG] = [-AROUND - 0.5, PARK_SIDE + 2 * AROUND];
/** Cells over which cars fade at both ends of the street. */
const FADES = 2;

export function traffic(seconds: number): Moving[] {
  return VEHICLES.map((vehicle, index) => {
    const way = index % 2 ? -1 : 1;
    const gone = (SPEED * seconds + (index * LONG) / VEHICLES.length) % LONG;
    const u = way > 0 ? FROM + gone : FROM + LONG - gone;
    const v = STREET + (way > 0 ? 0.34 : -0.34);
    const draw = (surface: Surface, x: number, y: number) => {
      surface.globalAlpha = Math.min(1, gone / FADES, (LONG - gone) / FADES);
      if (lamplight())
        shine(surface, glowImg(255, 214, 140), 0.5 * lamplight(), ...pkP(u + 0.8 * way, v), 52, 26);
      sprDir(surface, `car_${vehicle}_`, facingOf(way, 0), x, y);
      surface.globalAlpha = 1;
    };
    return moverAt([u, v], draw, { nearer: 0.2, height: 40 });
  });
}
