import type { XRide } from '../../../../records/worlds/far-maps/owners.ts';
import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { lamplight } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { sprDir } from '../../../map/pictures/facings.ts';
import { hsh } from '../../../map/plots/hash.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { XM } from '../../players/shop/korl-goods.ts';
import type { Cell } from '../rotatable-grid.ts';
import { facingOf, moverAt, xP } from './places.ts';
import { placeAround, type Round } from './streets.ts';

/** Players' vehicles of a kind. `ahead` spreads them over the route, 0 to 1. */
export function ridesOf(code: string): (XRide & { ahead: number })[] {
  return (XM.d?.rides ?? [])
    .filter((ride) => ride.code === code)
    .map((ride, index) => ({ ...ride, ahead: hsh(index, 77) / 1000 }));
}

/** A player's vehicle, for the name above it. */
export interface Owned {
  ride: XRide;
  at: Cell;
  /** The height of the name above the ground, in world pixels. */
  up: number;
}

interface Car {
  /** The prefix of its sprites. */
  base: string;
  round: Round;
  /** Cells that it has travelled. */
  travelled: number;
  /** The colour of its glow on the street. Without one, it has headlights. */
  glow?: readonly [number, number, number];
  size?: number;
}

export function carOn({ base, round, travelled, glow, size = 1 }: Car): Moving {
  const { u, v, du, dv } = placeAround(round, travelled);
  const ahead: Cell = glow ? [u, v] : [u + 0.75 * du, v + 0.75 * dv];
  const draw = (surface: Surface, x: number, y: number) => {
    const light = glow ? glowImg(...glow) : glowImg(255, 214, 140);
    if (lamplight()) shine(surface, light, 0.55 * lamplight(), ...xP(...ahead), 56, 28);
    sprDir(surface, base, facingOf(du, dv), x, y, size);
  };
  return moverAt([u, v], draw, { nearer: 0.1, height: 44 });
}
