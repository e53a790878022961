/*
 * Draws the garden of a home on a canvas as a field of diamond-shaped beds with grass around them.
 * frameOf sets the size of the picture and the place of the first bed, and middleOfBed derives the
 * other beds from that. Whatever is laid over the picture has to use the same two functions to
 * stay on the beds. paintGarden works from the ground up and from back to front, and starts over
 * when sprites it lacked have been loaded.
 */
import '../../../../../page/look/worlds/farm.css';
import { vLot } from '../../../../../records/worlds/village/layout.ts';
import type { PlantedBed, VillageHome } from '../../../../../records/worlds/village/village.ts';
import { DAYENV, inLight } from '../../../../map/light/light.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { SPR, sprPage } from '../../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { area, line, type Point, type Surface, slab } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { stageOf } from '../ripening.ts';

/** Space above the garden for tall crops, in world pixels. */
const ROOM = 26;
/** The width of the grass around the beds, as a fraction of a bed. */
const GRASS = 0.12;
/**
 * Canvas pixels per world pixel. All drawing below is in world pixels, as the surface is scaled
 * once.
 */
const SHARPNESS = 3;
const CROP_SIZE = 1.32;

export interface Garden {
  columns: number;
  rows: number;
  planted: readonly PlantedBed[];
}

export function gardenOf({ id, garden }: VillageHome): Garden {
  // A home whose lot is not found gets a garden of 0 by 0 beds.
  const { w = 0, h = 0 } = vLot(id) ?? {};
  return { columns: w, rows: h, planted: garden };
}

/** A garden without buttons, for visitors. */
export function gardenPicture(home: VillageHome) {
  const field = el('div', 'cgarden');
  const picture = el('canvas');
  paintGarden(picture, gardenOf(home));
  field.append(picture);
  return field;
}

/** The size of the picture, and the middle of the first bed, in world pixels. */
export function frameOf({ columns, rows }: Omit<Garden, 'planted'>) {
  const around = 2 * GRASS;
  // Each column and each row adds half a tile. Three columns and two rows give (3 + 2 + 0.48) / 2
  // = 2.74 tile widths, and the first bed lies 2.24 / 2 = 1.12 tile widths from the left.
  const width = ((columns + rows + 2 * around) * TW) / 2;
  const height = ((columns + rows + 2 * around) * TH) / 2 + ROOM;
  return { width, height, left: ((rows + around) * TW) / 2, top: ROOM + ((1 + around) * TH) / 2 };
}

/** Beds are numbered from 1, row by row. */
export function middleOfBed(garden: Omit<Garden, 'planted'>, bed: number): Point {
  const { left, top } = frameOf(garden);
  // With 3 columns, bed 5 has index 4, so column 1 and row 1. Its sideways steps cancel out, and
  // it lies exactly one TH below bed 1.
  const [column, row] = [(bed - 1) % garden.columns, Math.floor((bed - 1) / garden.columns)];
  return [left + ((column - row) * TW) / 2, top + ((column + row) * TH) / 2];
}

/** Paints the garden by day. Repaints it when missing sprites have arrived. */
export function paintGarden(picture: HTMLCanvasElement, garden: Garden) {
  const { width, height } = frameOf(garden);
  // Setting the size clears the canvas and resets its scale, so a repaint starts empty and does
  // not scale twice.
  picture.width = Math.round(width * SHARPNESS);
  picture.height = Math.round(height * SHARPNESS);
  const surface = picture.getContext('2d') as Surface;
  surface.scale(SHARPNESS, SHARPNESS);
  inLight(DAYENV, () => {
    drawGrass(surface, garden);
    const beds = Array.from({ length: garden.columns * garden.rows }, (_, index) => index + 1);
    // All beds are dug before the first crop is drawn, otherwise the soil of a front bed would
    // cover the tall crop behind it.
    for (const bed of beds) digBed(surface, middleOfBed(garden, bed));
    const growing = garden.planted.map((bed) => ({ code: `k_${bed.c}${stageOf(bed)}`, bed: bed.b }));
    // Beds further down in the picture are nearer, so they come last and their crops overlap those
    // behind.
    const backFirst = growing.sort((one, other) => depth(garden, one.bed) - depth(garden, other.bed));
    // The filter also does the drawing: spr is called for each crop in this order, and those it
    // could not draw remain.
    const missing = backFirst.filter(
      ({ code, bed }) => !spr(surface, code, ...middleOfBed(garden, bed), CROP_SIZE),
    );
    // One page is loaded at a time. If crops from another page are still missing, the repaint
    // finds them and loads that one.
    const page = missing.map(({ code }) => SPR.m.get(code)?.p).find((found) => found !== undefined);
    // Repaints only if the page is really there. Without this check, a page that fails to load
    // would be requested again and again.
    if (page !== undefined) sprPage(page, 'd').then(() => SPR.D[page] && paintGarden(picture, garden));
  });
}

function depth(garden: Garden, bed: number) {
  return middleOfBed(garden, bed)[1];
}

function drawGrass(surface: Surface, garden: Garden) {
  const { columns, rows } = garden;
  // Counts in beds from the middle of the first one and accepts fractions, so -0.5 is the edge of
  // that bed.
  const at = (column: number, row: number): Point => {
    const [x, y] = middleOfBed(garden, 1);
    return [x + ((column - row) * TW) / 2, y + ((column + row) * TH) / 2];
  };
  // From the middle of an outer bed to the end of the grass: half a bed plus the strip, 0.62 in
  // all.
  const edge = 0.5 + GRASS;
  const corners = [
    at(-edge, -edge),
    at(columns - 1 + edge, -edge),
    at(columns - 1 + edge, rows - 1 + edge),
    at(-edge, rows - 1 + edge),
  ] as const;
  area(surface, '#6cb13c', ...corners);
}

function digBed(surface: Surface, [x, y]: Point) {
  slab(surface, '#5d3a20', x, y, 0.92);
  slab(surface, '#7d5230', x, y + 1, 0.84);
  // Four furrows side by side. Each keeps its distance across the bed and runs from 0.36 to -0.36
  // along it, which makes it parallel to two of the bed's edges.
  for (const row of [-0.28, -0.09, 0.1, 0.29]) {
    const [left, up] = [(row - 0.36) * (TW / 2), (row + 0.36) * (TH / 2)];
    const [right, down] = [(row + 0.36) * (TW / 2), (row - 0.36) * (TH / 2)];
    line(surface, '#68421f', 2, [x + left, y + 1 + up], [x + right, y + 1 + down]);
  }
}
