import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { clockNow } from '../../../../map/clock.ts';
import { isWet } from '../../../../map/light/light.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { type Figure, person, poseOf, readyMade } from '../../../../map/street-life/person.ts';
import { drawUmbrella, type Umbrella, umbrellaOf } from '../../../../map/street-life/umbrella.ts';
import { facingOf, moverAt } from '../places.ts';
import type { Guest } from './crowd.ts';

/** The length of a stride, in cells. */
const STRIDE = 0.6;
const CHILD = 0.54;
const BALLOONS = ['#e84142', '#3b82f6', '#f59e0b', '#10b981', '#8b5cf6', '#ec4899', '#06b6d4'];

export function seatedFigure({ key, du, dv }: Guest, { x: u, y: v }: ParkItem) {
  const figure = { key, facing: facingOf(-du, -dv), ph: 0, colour: '#3b82f6' };
  const side = figure.facing === 'px' || figure.facing === 'nz' ? 1 : -1;
  const draw = (surface: Surface, x: number, y: number) => {
    surface.save();
    surface.beginPath();
    surface.rect(x - 12, y - 30, 24, 24.5);
    surface.clip();
    person(surface, x, y, figure);
    surface.restore();
    for (const leg of [0, 2])
      line(surface, '#33415c', 1.7, [x + leg - 1, y - 5.6], [x + leg - 1 + 2.4 * side, y - 1.6]);
  };
  return moverAt([u, v], draw, { nearer: 0.1, height: 30 });
}

interface Extras {
  child: boolean;
  friend: boolean;
  cap: boolean;
  balloon: string | undefined;
  umbrella: Umbrella | undefined;
}

/** Derived from the guest's key, so that it stays the same. */
export function extrasOf({ key }: Guest): Extras {
  const h = hsh(Number(key.slice(6)), 61);
  return {
    child: h % 4 === 0,
    friend: h % 4 === 1 || h % 8 === 4,
    cap: h % 7 === 1,
    balloon: h % 5 === 0 && !isWet() ? BALLOONS[h % BALLOONS.length] : undefined,
    umbrella: umbrellaOf(h),
  };
}

export function drawGuest(
  surface: Surface,
  x: number,
  y: number,
  { key, du, dv, does, walked }: Guest,
  { child, friend, cap, balloon, umbrella }: Extras,
) {
  const isStill = does === 'stays' || (does === 'waits' && walked % STRIDE === 0);
  const facing = facingOf(du, dv);
  const figure: Figure = {
    key,
    facing,
    ph: isStill ? 0 : (walked / STRIDE) * 2 * Math.PI,
    colour: '#3b82f6',
  };
  const side = facing === 'px' || facing === 'nz' ? 1 : -1;
  if (balloon) drawBalloon(surface, x + (child ? -6.5 * side : 3 * side), y - (child ? 6 : 9), balloon, key);
  if (friend)
    person(surface, x + 6.5 * side, y - 2.6, { ...figure, key: `${key} friend`, ph: figure.ph * 1.05 });
  person(surface, x, y, figure);
  if (cap && !umbrella) {
    spot(surface, '#d8342f', x, y - 16.6, 2.5, 1.5);
    spot(surface, '#b3202c', x + 2 * side, y - 15.9, 1.6, 0.7);
  }
  if (child) {
    const small = { ...figure, key: `${key} child`, ph: figure.ph * 1.4 };
    spr(surface, `${readyMade(small.key)}_${poseOf(small)}`, x - 6.5 * side, y + 0.6, CHILD);
  }
  if (umbrella) drawUmbrella(surface, x, y - 14, umbrella);
}

function drawBalloon(surface: Surface, x: number, y: number, colour: string, key: string) {
  const sway = 1.4 * Math.sin(clockNow() / 700 + key.length + Number(key.slice(6)));
  line(surface, 'rgba(255,255,255,.75)', 0.4, [x, y], [x + sway, y - 13]);
  spot(surface, colour, x + sway, y - 16.6, 3.1, 3.9);
  spot(surface, 'rgba(255,255,255,.65)', x + sway - 1, y - 18, 0.8, 1.2);
}
