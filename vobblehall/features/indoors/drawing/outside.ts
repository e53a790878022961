/*
 * Paints the view outdoors: a sky coloured by `CUR`, stars, and rows of towers with windows.
 * `drawOutside` clips to its area and paints from back to front, so nearer rows cover farther ones
 * and the stars, and whatever runs past the edges is cut off. Sizes and lights come from `hsh` of
 * the star, row, tower and window numbers instead of random numbers, so the view stays the same
 * between frames.
 */
import { blend, css, type Rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { bar, type Surface, spot } from '../../../map/shapes/paint.ts';

const SKIES: Record<'day' | 'night' | 'dusk', [top: Rgb, bottom: Rgb]> = {
  day: [
    [86, 146, 220],
    [212, 232, 248],
  ],
  night: [
    [8, 12, 34],
    [44, 48, 96],
  ],
  dusk: [
    [92, 70, 138],
    [255, 168, 108],
  ],
};

/**
 * Rows of towers, from far to near: the position of their feet, and the height of the tallest, as fractions of
 * `ground`.
 */
const ROWS = [
  { feet: 1, share: 0.62 },
  { feet: 1, share: 0.4 },
  { feet: 1.36, share: 0.5 },
  { feet: 1.8, share: 0.62 },
];

/**
 * `end` is 0 for the top of the sky and 1 for the bottom. Dusk is mixed in last and by 0.8 at its
 * fullest, so a little of the day or night colour remains.
 */
function skyAt(end: 0 | 1) {
  const { night, dusk } = CUR;
  return blend(blend(SKIES.day[end], SKIES.night[end], night), SKIES.dusk[end], 0.8 * dusk);
}

/** Fills an area with the sky, and with towers whose feet are `ground` below its top. */
export function drawOutside(
  surface: Surface,
  x: number,
  y: number,
  width: number,
  height: number,
  ground = height,
) {
  const [top, bottom] = [skyAt(0), skyAt(1)];
  const sky = surface.createLinearGradient(0, y, 0, y + ground);
  sky.addColorStop(0, css(top, 1));
  sky.addColorStop(1, css(bottom, 1));
  surface.save();
  surface.beginPath();
  surface.rect(x, y, width, height);
  surface.clip();
  surface.fillStyle = sky;
  surface.fillRect(x, y, width, height);
  if (CUR.night > 0.5) drawStars(surface, x, y, width, ground);
  // Between the nearest towers, streets are visible instead of the sky.
  bar(
    surface,
    css(blend(blend(bottom, top, 0.45), [26, 24, 58], 0.26 + 0.25 * CUR.night), 1),
    x,
    y + ground,
    width,
    height,
  );
  for (const [row, { feet, share }] of ROWS.entries()) {
    const foot = y + feet * ground;
    // Skips a row whose tallest tower would end below the area. If `ground` equals `height`, the
    // last row starts 1.8 - 0.62 = 1.18 heights below the top, so it is left out.
    if (foot - share * ground > y + height) continue;
    drawTowers(
      surface,
      { x, y: foot, width, height: share * ground },
      row,
      blend(bottom, top, 0.3 + 0.15 * row),
    );
  }
  surface.restore();
}

function drawStars(surface: Surface, x: number, y: number, width: number, height: number) {
  const count = Math.round(width / 9);
  for (let star = 0; star < count; star++) {
    const colour = css([255, 250, 235], (0.25 + hsh(star, 5) / 1600) * CUR.night);
    spot(
      surface,
      colour,
      x + (hsh(star, 1) / 1000) * width,
      y + 0.6 * (hsh(1, star) / 1000) * height,
      0.4 + hsh(star, 9) / 1300,
    );
  }
}

interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

function drawTowers(surface: Surface, { x, y, width, height }: Area, row: number, haze: Rgb) {
  const size = Math.max(14, Math.min(64, height / 4));
  // Far rows stay close to the haze and near ones get darker: when `CUR.night` is 0, row 0 takes
  // 0.12 of the dark colour and row 3 takes 0.54.
  const wall = css(blend(haze, [26, 24, 58], 0.12 + 0.14 * row + 0.25 * CUR.night), 1);
  let left = x - size * hsh(row, 3) * 0.001;
  for (let tower = 0; left < x + width; tower++) {
    const wide = size * (0.7 + hsh(tower, row) / 1300);
    const high = height * (0.45 + hsh(row + 7, tower) / 1800);
    surface.fillStyle = wall;
    surface.fillRect(left, y - high, wide, high);
    if (hsh(tower, 4) % 3 === 0) surface.fillRect(left + wide / 2 - 0.6, y - high - size / 3, 1.2, size / 3);
    drawWindows(surface, left, y - high, wide, high, size / 9, tower + 40 * row);
    left += wide + size * (0.1 + (hsh(tower, 8) % 300) / 900);
  }
}

function drawWindows(
  surface: Surface,
  x: number,
  y: number,
  width: number,
  height: number,
  size: number,
  seed: number,
) {
  // Each window has a cell of 2 by 2.4 sizes. With size 5, a tower 40 wide gets 4 columns, whose
  // panes start at 3, 13, 23 and 33.
  const [columns, rows] = [Math.floor(width / (2 * size)), Math.floor(height / (2.4 * size))];
  const glass = css([255, 255, 255], 0.1 * CUR.day);
  for (let row = 0; row < rows; row++)
    for (let column = 0; column < columns; column++) {
      // Does not depend on the time, so the same windows stay lit all night.
      const chance = hsh(seed * 31 + column, row * 17 + 5) / 1000;
      const isLit = CUR.night > 0.3 && chance < 0.42;
      surface.fillStyle = isLit ? css([255, 214 - 40 * chance, 140], 0.85 * CUR.night) : glass;
      surface.fillRect(x + (2 * column + 0.6) * size, y + (2.4 * row + 1) * size, size, 1.3 * size);
    }
}
