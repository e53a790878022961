import type { HouseDesign } from '../../../../records/city.ts';
import { slot } from '../../../core/slot.ts';
import { litc, type Rgb, rgb } from '../../light/colours.ts';
import { CUR } from '../../light/light.ts';
import { drawCached } from '../../pictures/cached-sprites.ts';
import { SPR } from '../../pictures/sprites.ts';
import { TH, TW } from '../../plots/grid.ts';
import { sameDesign } from '../../plots/same-design.ts';
import { line, type Surface, slab } from '../../shapes/paint.ts';
import { at, isRoom, planOf, SIDE } from './house-cells.ts';
import { drawGarden, drawPool } from './house-garden.ts';
import { roofOver } from './house-roof.ts';
import { drawWalls, FLOOR } from './house-walls.ts';

/** Wall colours by skin. */
const SKCOL = new Map([
  ['skin_gold', '#f5c542'],
  ['skin_diamond', '#bfefff'],
  ['skin_neon', '#ff4fd8'],
  ['skin_obsidian', '#2c2c36'],
]);
const SNOW: Rgb = [232, 238, 248];
const BOUNDS = { left: -TW / 2, top: -TH / 2 - 3 * FLOOR - 4, width: TW, height: TH + 3 * FLOOR + 4 };

/** Draws a house that a player has designed cell by cell. Designers with other formats wrap it. */
export const drawCustom = slot(
  (surface: Surface, design: HouseDesign, x: number, y: number, skin?: string | null, scale = 1) => {
    surface.save();
    surface.translate(x, y);
    surface.scale(scale, scale);
    const look = lookOf(sameDesign(design), skin ?? '', SPR.back);
    drawCached(surface, look, BOUNDS, 0, 0, (onto, sx, sy) => {
      onto.save();
      onto.translate(sx, sy);
      drawHouse(onto, look, skin ?? '');
      onto.restore();
    });
    surface.restore();
  },
);

/** One object for each side and skin of a design, as the cache of pictures goes by identity. */
const looks = new WeakMap<HouseDesign, Map<string, HouseDesign>>();

function lookOf(house: HouseDesign, skin: string, isBehind: boolean) {
  const variants = looks.get(house) ?? new Map<string, HouseDesign>();
  looks.set(house, variants);
  const key = skin + isBehind;
  const { g = '' } = house;
  const look = variants.get(key) ?? { ...house, g: isBehind ? [...g].reverse().join('') : g };
  variants.set(key, look);
  return look;
}

function drawHouse(surface: Surface, { g = '', f = 1, w, r }: HouseDesign, skin: string) {
  const plan = planOf(g);
  const floors = Math.max(1, Math.min(3, Math.floor(f) || 1));
  const colour = rgb(SKCOL.get(skin) ?? w ?? '#f2ede4');
  const tiles = CUR.w === 'snow' ? SNOW : rgb(skin === 'skin_obsidian' ? '#15151b' : (r ?? '#3b4252'));
  const drawRoof = roofOver(plan, FLOOR * floors, tiles);
  const walls = { colour, floors, hasNeon: skin === 'skin_neon' };
  drawPaving(surface);
  for (let away = 0; away <= 2 * (SIDE - 1); away++)
    for (let column = Math.max(0, away - SIDE + 1); column <= Math.min(away, SIDE - 1); column++) {
      const row = away - column;
      const kind = plan(column, row);
      if (kind === 'g') drawGarden(surface, column, row);
      else if (kind === 'p') drawPool(surface, plan, column, row);
      else if (isRoom(kind)) {
        drawWalls(surface, plan, column, row, walls);
        drawRoof(surface, column, row);
      }
    }
}

function drawPaving(surface: Surface) {
  slab(surface, litc([206, 200, 190], 1), 0, 0, 0.97);
  for (let joint = 1; joint < SIDE; joint++) {
    line(surface, litc([178, 170, 160], 1), 0.3, at(joint, 0), at(joint, SIDE));
    line(surface, litc([178, 170, 160], 1), 0.3, at(0, joint), at(SIDE, joint));
  }
}
