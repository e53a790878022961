import { isRoad } from '../../../../../records/plots.ts';
import { CUR } from '../../../../map/light/light.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { gNoise, hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { diamond } from '../../../../map/shapes/plot-shape.ts';
import { tree } from '../../../../map/shapes/trees.ts';

/** The size of the hills in plots, and the pixels of their relief per plot. */
const [COLUMNS, ROWS] = [16, 56];
const PIXELS_PER_PLOT = 40;
/** Heights computed per plot. All others are interpolated. */
const GRID = 4;
/** The maximum height of the rock below a ledge, in pixels of the relief. */
const CLIFF = 6;
/** Pixels computed around the relief, whose edges depend on them, and the length of a row. */
const MARGIN = 10;
const ROW_LENGTH = COLUMNS * PIXELS_PER_PLOT + 2 * MARGIN;
const LEDGES = 4;

/** Returns the height of a place in the hills, 0 to 1. */
function heightAt(x: number, y: number) {
  const far = 0.7 * gNoise(0.62 * x + 40, 0.62 * y + 9) + 0.3 * gNoise(1.5 * x + 3, 1.5 * y + 70);
  return Math.min(1, Math.max(0, 1.9 * far - 0.45));
}

let relief: HTMLCanvasElement | undefined;

/** Draws light and shade of the slopes on a plot's grass, and the ledges. */
export function drawSlopes(surface: Surface, x: number, y: number, sx: number, sy: number) {
  relief ??= paintRelief();
  surface.save();
  diamond(surface, sx, sy, 1.002);
  surface.clip();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, sx, sy);
  // Includes half a plot around it, so that no edges are visible.
  surface.drawImage(
    relief,
    (x - 0.5) * PIXELS_PER_PLOT,
    (y - 0.5) * PIXELS_PER_PLOT,
    2 * PIXELS_PER_PLOT,
    2 * PIXELS_PER_PLOT,
    -1,
    -1,
    2,
    2,
  );
  surface.restore();
}

function paintRelief() {
  const picture = document.createElement('canvas');
  const [width, height] = [COLUMNS * PIXELS_PER_PLOT, ROWS * PIXELS_PER_PLOT];
  Object.assign(picture, { width, height });
  const surface = picture.getContext('2d') as Surface;
  const pixels = surface.createImageData(width, height);
  const { data } = pixels;
  const heights = computeHeights();
  let channel = 0;
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const colour = colourOf(heights, (y + MARGIN) * ROW_LENGTH + x + MARGIN);
      // Calling `set` for each pixel takes seconds in Safari.
      for (let part = 0; part < 4; part++) data[channel++] = colour[part] as number;
    }
  surface.putImageData(pixels, 0, 0);
  return picture;
}

/** Returns the height of every pixel, with a margin. Interpolates, as computing each would take too long. */
function computeHeights() {
  const [columns, rows] = [COLUMNS * GRID + 3, ROWS * GRID + 3];
  const samples = Float32Array.from({ length: columns * rows }, (_, place) =>
    heightAt(((place % columns) - 1) / GRID, (Math.floor(place / columns) - 1) / GRID),
  );
  const heights = new Float32Array(ROW_LENGTH * (ROWS * PIXELS_PER_PLOT + 2 * MARGIN));
  for (let pixel = 0; pixel < heights.length; pixel++) {
    const column = (((pixel % ROW_LENGTH) - MARGIN) / PIXELS_PER_PLOT) * GRID + 1;
    const row = ((Math.floor(pixel / ROW_LENGTH) - MARGIN) / PIXELS_PER_PLOT) * GRID + 1;
    const left = Math.floor(column);
    const top = Math.floor(row);
    const place = top * columns + left;
    const above = interpolate(samples, place, column - left);
    const below = interpolate(samples, place + columns, column - left);
    heights[pixel] = above * (top + 1 - row) + below * (row - top);
  }
  return heights;
}

function interpolate(samples: Float32Array, place: number, share: number) {
  return (samples[place] as number) * (1 - share) + (samples[place + 1] as number) * share;
}

function colourOf(heights: Float32Array, pixel: number) {
  const own = heights[pixel] as number;
  const height = LEDGES * own;
  // No arrays or closures here: for a million pixels, they would delay the first view.
  const back = LEDGES * (heights[pixel - ROW_LENGTH - 1] as number) - height;
  const aside = LEDGES * (heights[pixel - ROW_LENGTH + 1] as number) - height;
  // Ledges are highest where they face the viewer, and taper off to the sides.
  const thick = back > 0 ? Math.min(1, Math.max(0, (1.7 * back) / Math.hypot(back, aside) - 0.6)) : 0;
  if (thick) {
    const above = (Math.ceil(height) - height) / back;
    if (above < thick * CLIFF) {
      const stones = above < (thick * CLIFF) / 2 ? ROCK : FOOT;
      return stones[hsh((pixel % ROW_LENGTH) >> 2, Math.floor(pixel / ROW_LENGTH) >> 2) % 3] as number[];
    }
    if ((height - Math.floor(height)) / back < 2 * thick) return RIM;
    if (above < thick * (CLIFF + 3)) return SHADOW;
  }
  const slope =
    ((heights[pixel + 1] as number) - own + 0.35 * ((heights[pixel + ROW_LENGTH] as number) - own)) *
    PIXELS_PER_PLOT;
  const [red, green, blue] = slope > 0 ? SUNNY : SHADY;
  return [red, green, blue, Math.min(120, 330 * Math.abs(slope))];
}

const ROCK = [
  [186, 170, 124, 255],
  [172, 156, 112, 255],
  [198, 184, 142, 255],
];
const FOOT = [
  [142, 126, 88, 255],
  [128, 113, 78, 255],
  [154, 138, 100, 255],
];
const RIM = [196, 232, 118, 190];
const SHADOW = [20, 60, 20, 70];
const SUNNY = [250, 246, 150] as const;
const SHADY = [14, 66, 46] as const;

/** Draws what grows on unowned land in the hills: woods higher up, vines below, and a few rocks. */
export function growOnHill(surface: Surface, x: number, y: number, sx: number, sy: number) {
  const h = hsh(x, y);
  const height = heightAt(x + 0.5, y + 0.5);
  if (h < 50 && spr(surface, 'hill_rocks', sx, sy)) return;
  if (h < 110 && height < 0.45 && !isRoad(x, y) && CUR.w !== 'snow' && spr(surface, 'hill_vines', sx, sy))
    return;
  const trees = height > 0.5 ? 2 + (h % 2) : h % 9 === 0 ? 1 : 0;
  for (let grown = 0; grown < trees; grown++) {
    const [dx, dy] = [(hsh(x + grown, 3 * y) % 34) - 17, (hsh(5 * x, y + grown) % 14) - 7];
    tree(surface, sx + dx, sy + dy, (h + grown) % 3 ? 1 : 0, 0.72 + (hsh(y, x + grown) % 40) / 100);
  }
}
