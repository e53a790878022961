/*
 * Paints the floor of single cells, and the holes above stairs. A cell is projected with `at`,
 * filled with one of its material's two shades, and then overlaid with that material's pattern,
 * such as joints, spots or planks.
 */
import type { Floor } from '../../../../records/houses/house-design.ts';
import { face, lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import { litc, type Rgb, rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';

/** The two alternating shades of each floor. The builder shows them, too. */
export const LKFLOOR: Record<string, readonly [string, string]> = {
  f_wood: ['#b98552', '#a8743f'],
  f_tile: ['#e9e6df', '#d8d4cb'],
  f_carpet: ['#7d8fb8', '#7487b0'],
  f_marble: ['#f2efe9', '#e2ddd3'],
  f_deck: ['#9b6a3f', '#8a5c35'],
  f_stone: ['#bdb7aa', '#aaa395'],
};

/**
 * Replaces the shades of a code that `LKFLOOR` lacks. Such a floor also gets planks, as they are
 * the last case in `lkFloor`.
 */
const WOOD = LKFLOOR.f_wood as readonly [string, string];
const DEPTH: Rgb = [74, 52, 40];
const CARPET_SHEEN: Rgb = [255, 255, 255];

/**
 * Fills the cell with a dark colour and draws four steps across it. Their opacity grows from 0.2
 * at the back to 0.8 at the front, so the stairs seem to sink into the dark.
 */
export function drawStairwell(surface: Surface, [x, y]: readonly [x: number, y: number], height: number) {
  const [u, v] = [x + 1, y + 1];
  face(surface, litc(DEPTH, 1), at(x, y, height), at(u, y, height), at(u, v, height), at(x, v, height));
  for (let step = 1; step < 5; step++)
    line(
      surface,
      `rgba(214,170,118,${step / 5})`,
      3,
      at(x + 0.1, y + step / 5, height),
      at(u - 0.1, y + step / 5, height),
    );
}

/** Draws the floor of a cell, `height` pixels above the ground. */
export function lkFloor(surface: Surface, [x, y, code]: Floor, height: number) {
  // Neighbours get different shades: cell 2,3 has 5 % 2 = 1, the second one. Coordinates must not
  // be negative, as an odd sum would then give the index -1.
  const shade = (LKFLOOR[code] ?? WOOD)[(x + y) % 2] as string;
  const [u, v] = [x + 1, y + 1];
  // Listed in order around the cell, so that they enclose it.
  const corners = [at(x, y, height), at(u, y, height), at(u, v, height), at(x, v, height)] as const;
  // Lamps in the house and the garden make floors less blue at night.
  face(surface, lamplit(rgb(shade), 1 - 0.25 * CUR.night), ...corners);
  if (code === 'f_carpet') face(surface, litc(CARPET_SHEEN, 1, 0.06), ...corners);
  else if (code === 'f_stone')
    for (const [dx, dy] of [
      [0.25, 0.25],
      [0.75, 0.25],
      [0.25, 0.75],
      [0.75, 0.75],
    ] as const) {
      // The middle of one quarter of the cell.
      const [left, top] = at(x + dx, y + dy, height);
      spot(surface, 'rgba(70,60,40,.16)', left, top, 12, 6);
    }
  else if (code === 'f_tile' || code === 'f_marble') {
    // Two joints through the middle divide the cell into four slabs.
    const joint = code === 'f_tile' ? 'rgba(0,0,0,.12)' : 'rgba(150,140,120,.25)';
    line(surface, joint, 0.7, at(x + 0.5, y, height), at(x + 0.5, v, height));
    line(surface, joint, 0.7, at(x, y + 0.5, height), at(u, y + 0.5, height));
  } else
    for (let plank = 1; plank < 5; plank++)
      line(surface, 'rgba(60,30,10,.22)', 0.7, at(x + plank / 5, y, height), at(x + plank / 5, v, height));
}
