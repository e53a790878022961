import { XMARK, type XSpot } from '../../../../../records/worlds/far-maps/layout.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { moverAt } from '../places.ts';
import { xOwn } from '../state.ts';
import { CABLE_SIDE, CABLE_UP } from './lift-line.ts';

const CHAIRS = 10;
/** In cells a second. */
const LIFT_SPEED = 0.32;
const SKI_SPEED = 0.95;
/** The number per lift. */
const SKIERS = 6;
/** Cells over which skiers fade in and out. */
const FADE_DISTANCE = 0.4;

/** Chairs and skiers, for every lift that a player has built. */
export function liftsRunning(seconds: number): Moving[] {
  return XMARK.snow.flatMap((lift) =>
    xOwn('snow', lift.slot) ? [...chairs(lift, seconds), ...skiers(lift, seconds)] : [],
  );
}

function chairs({ u0, v0, dv }: XSpot, seconds: number) {
  const long = dv - 1.8;
  return Array.from({ length: CHAIRS }, (_, chair) => {
    const isDown = chair % 2 === 1;
    const distance = (LIFT_SPEED * seconds + (chair * long) / CHAIRS) % long;
    const v = isDown ? v0 + 0.4 + distance : v0 + dv - 1.4 - distance;
    const u = u0 + 0.5 + (isDown ? -CABLE_SIDE : CABLE_SIDE);
    const code = `lift_chair_${isDown ? 'pz' : 'nz'}_${chair % 6}`;
    return moverAt([u, v], (surface, x, y) => spr(surface, code, x, y - CABLE_UP), { nearer: 0.4 });
  });
}

/** Skiers swing around the gates between two lifts. */
function skiers({ slot, u0, v0, dv }: XSpot, seconds: number) {
  const long = dv + 0.4;
  return Array.from({ length: SKIERS }, (_, index) => {
    const pace = SKI_SPEED * (0.8 + hsh(index, slot) / 2500);
    const distance = (pace * seconds + (index * long) / SKIERS + hsh(slot, index) / 300) % long;
    const wide = 0.34 + hsh(index, slot) / 4000;
    const swing = 2.1 * distance + index;
    const u = u0 + 2 + wide * Math.sin(swing);
    const lean = Math.cos(swing);
    const bend = lean > 0.4 ? 2 : lean < -0.4 ? 0 : 1;
    const draw = (surface: Surface, x: number, y: number) => {
      surface.globalAlpha = Math.min(1, distance / FADE_DISTANCE, (long - distance) / FADE_DISTANCE);
      spr(surface, `skier_${bend}_${(index + slot) % 4}`, x, y, 0.9);
      surface.globalAlpha = 1;
    };
    return moverAt([u, v0 + distance], draw, { nearer: 0.1 });
  });
}
