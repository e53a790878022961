import { XMARK, XN } from '../../../../../records/worlds/far-maps/layout.ts';
import type { StaticObject } from '../../../../map/buildings/static-objects.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { box } from '../../../../map/shapes/box.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { buildingAt } from '../buildings.ts';
import { haze } from '../haze.ts';
import { objectAt } from '../places.ts';
import { xOwn } from '../state.ts';
import { lampPlaces } from '../streets.ts';
import { BLOCK, FAR_SHORE, QUAY, VISIBLE_AREA } from './places.ts';

/** The sprites of surrounding buildings, by height. */
const LOW_BUILDINGS = [6, 7];
const MEDIUM_BUILDINGS = [3, 5, 6, 7];
const TALL_BUILDINGS = [0, 1, 2, 3, 4, 5];

/** Objects that are always there, whatever players build. */
export function scenery(): StaticObject[] {
  const dark = haze((alpha) => `rgba(9,10,30,${Math.sqrt(alpha)})`);
  return [...cityAround(), ...lamps(), ...sights(), ...palms(), dark];
}

function picture(code: string, at: Cell, size = 1, more = {}) {
  return objectAt(at, (surface, x, y) => spr(surface, code, x, y, size), { wide: 70, tall: 80, ...more });
}

/** Towers up to the horizon. In front of the map they are low, so that they don't hide it. */
function cityAround() {
  const blocks: StaticObject[] = [];
  const first = 1 - 30 * BLOCK;
  for (let u = first; u < -first; u += BLOCK)
    for (let v = first + 3; v < -first; v += BLOCK) {
      const isSeen =
        Math.abs(u - v) < VISIBLE_AREA.across && u + v > VISIBLE_AREA.up && u + v < VISIBLE_AREA.down;
      const isWater = u > QUAY - 3 && u < FAR_SHORE;
      if (isSeen && !isWater && !isMap(u, v)) blocks.push(...block(u, v));
    }
  return blocks;
}

function isMap(u: number, v: number) {
  return u > 0 && u < 30 && v > -4 && v < 34 && !(u === 1 && v > 12);
}

function heightsAt(u: number, v: number) {
  const isBefore = u > -3 && u < 30 && v > 30;
  if (!isBefore) return TALL_BUILDINGS;
  return v < 43 ? LOW_BUILDINGS : v < 48 ? MEDIUM_BUILDINGS : TALL_BUILDINGS;
}

/** Four buildings, or sometimes a park. */
function block(u0: number, v0: number): StaticObject[] {
  if (hsh(u0, v0) < 110)
    return [0, 1, 2, 3, 4].map((tree) =>
      picture('t_palm', [u0 + 0.3 + (tree % 3) * 1.3, v0 + 0.4 + (hsh(tree, u0) % 30) / 12], 1.1),
    );
  const heights = heightsAt(u0, v0);
  return [0, 2].flatMap((du) =>
    [0, 2].map((dv) => {
      const kind = heights[hsh(u0 + du, v0 + dv) % heights.length];
      const draw = (surface: Surface, x: number, y: number) => {
        if (!spr(surface, `neon_block_${kind}`, x, y)) box(surface, x, y, 1.7, 60, '#23344f', { win: 10 });
      };
      return objectAt([u0 + du + 0.5, v0 + dv + 0.5], draw, { wide: 70, tall: 340 });
    }),
  );
}

function lamps() {
  const { onColumns, onRows } = lampPlaces(0.41);
  return [
    ...onColumns.map((at) => picture('neon_lamp_1', at, 0.9)),
    ...onRows.map((at) => picture('neon_lamp_0', at, 0.9)),
  ];
}

function sights() {
  return [
    ...[5.5, 17, 28.5].map((u) => picture('neon_fountain', [u, 10.2], 0.9, { nearer: -0.4 })),
    ...[9, 13, 21, 25].map((u, index) => picture(`neon_stand_${index % 3}`, [u, 10.4], 1)),
  ];
}

function palms() {
  const plaza = Array.from({ length: 15 }, (_, index): Cell => [2.4 + 2 * index, index % 2 ? 8.8 : 12]);
  const quay = Array.from({ length: XN / 2 }, (_, index): Cell => [31, 0.6 + 2 * index]);
  const avenue = Array.from({ length: 15 }, (_, index): Cell => [2 + 2 * index, -1.1]);
  return [...plaza, ...quay, ...avenue].map((at) => picture('t_palm', at, 0.9));
}

export function landmarks() {
  return XMARK.neon.flatMap((spot) => {
    if (!xOwn('neon', spot.slot)) return [];
    return [buildingAt(spot, spot.code === 'arena' ? 'arena' : 'nmarina', '#231a44')];
  });
}
