import type { HouseDesign } from '../../../records/city.ts';
import { slot } from '../../core/slot.ts';
import { litc } from '../light/colours.ts';
import { CUR } from '../light/light.ts';
import { drawFitted } from '../pictures/fitted-pictures.ts';
import { TH, TW } from '../plots/grid.ts';
import { box } from '../shapes/box.ts';
import { bar, line, type Surface, slab, spot } from '../shapes/paint.ts';

/** The walls that a skin gives. */
const SKCOL = new Map([
  ['skin_gold', '#f5c542'],
  ['skin_diamond', '#bfefff'],
  ['skin_neon', '#ff4fd8'],
  ['skin_obsidian', '#2c2c36'],
]);
const SIDE = 8;
/** Of the plot's diamond, so that a little ground shows around the house. */
const CELL = 0.94 / SIDE;
const FLOOR = 7.5;
const PLACE = { left: -TW / 2, top: -TH / 2 - 3 * FLOOR - 4, width: TW, height: TH + 3 * FLOOR + 4 };

/** Draws a house that a player has painted cell by cell. Designers with formats of their own wrap it. */
export const drawCustom = slot(
  (surface: Surface, design: HouseDesign, x: number, y: number, skin?: string | null, scale = 1) => {
    surface.save();
    surface.translate(x, y);
    surface.scale(scale, scale);
    drawFitted(surface, design, PLACE, 0, 0, (onto, sx, sy) => {
      onto.save();
      onto.translate(sx, sy);
      drawCells(onto, design, skin ?? '');
      onto.restore();
    });
    surface.restore();
  },
);

function drawCells(surface: Surface, { g = '', f = 1, w, r }: HouseDesign, skin: string) {
  const floors = Math.max(1, Math.min(3, Math.floor(f) || 1));
  const wall = SKCOL.get(skin) ?? w ?? '#f2ede4';
  const roof = skin === 'skin_obsidian' ? '#15151b' : (r ?? '#3b4252');
  slab(surface, litc([206, 200, 190], 1), 0, 0, 0.97);
  for (let row = 0; row <= 2 * (SIDE - 1); row++)
    for (let i = Math.max(0, row - SIDE + 1); i <= Math.min(row, SIDE - 1); i++) {
      const j = row - i;
      const kind = g[SIDE * j + i] ?? '.';
      const x = ((i - j) * CELL * TW) / 2;
      const y = ((i + j + 1 - SIDE) * CELL * TH) / 2;
      if (kind === 'g') drawGarden(surface, x, y, (3 * i + j) % 3 === 0);
      else if (kind === 'p') drawPool(surface, x, y);
      else if (kind !== '.') drawRoom(surface, x, y, floors, wall, roof, 7 * i + 3 * j, skin === 'skin_neon');
    }
}

function drawGarden(surface: Surface, x: number, y: number, hasBush: boolean) {
  slab(surface, litc([86, 160, 70], 1), x, y, CELL);
  if (hasBush) spot(surface, litc([52, 120, 58], 1), x, y - 2, 2.6, 1.8);
}

function drawPool(surface: Surface, x: number, y: number) {
  slab(surface, CUR.night > 0.4 ? 'rgba(60,200,255,.95)' : litc([60, 180, 255], 1), x, y, CELL);
  surface.strokeStyle = 'rgba(255,255,255,.5)';
  surface.lineWidth = 0.5;
  surface.stroke();
}

function drawRoom(
  surface: Surface,
  x: number,
  y: number,
  floors: number,
  wall: string,
  roof: string,
  seed: number,
  hasNeon: boolean,
) {
  const height = FLOOR * floors;
  box(surface, x, y, CELL, height, wall, { top: roof });
  const isLit = CUR.night > 0.35 && (seed + floors) % 3 !== 0;
  const glass = isLit ? 'rgba(255,210,120,.95)' : litc([110, 160, 210], 1, 0.8);
  for (let floor = 0; floor < floors; floor++) {
    const level = y - FLOOR * floor - 5.2;
    bar(surface, glass, x - (TW / 2) * CELL * 0.55, level, 1.6, 2.2);
    bar(surface, glass, x + (TW / 2) * CELL * 0.35, level, 1.6, 2.2);
  }
  if (!hasNeon || CUR.night <= 0.3) return;
  const top = y - height - 0.5;
  line(surface, 'rgba(255,60,220,.8)', 0.8, [x - 2, top], [x + 2, top]);
}
