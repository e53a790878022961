/*
 * Draws one frame of the race as a slanted view of a street. `drawRace` shifts and scales the
 * surface so that the position `middle` lies in the centre, a little below half the height, and
 * the helpers then work in plots that `place` converts to world pixels. Nothing is remembered
 * between frames: the cars and the camera come from the caller, the colours from the current
 * light. Depth comes purely from the drawing order, back to front.
 */
import { zezoT } from '../../../core/language/language.ts';
import { withSky } from '../../../map/light/evening.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { spr } from '../../../map/pictures/sprite-drawing.ts';
import { requestPicture } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { area, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';

/**
 * `at` is the distance along the street in plots, from 0 at the start to `TRACK_LENGTH` at the
 * finish. `model` becomes part of the sprite's name.
 */
export interface RaceCar {
  model: string;
  name: string;
  at: number;
}

/** The length of the race in plots. */
export const TRACK_LENGTH = 26;
/** World pixels that are visible on each side of the middle. */
const VIEW = 84;
/** The largest zoom at which sprites are still sharp. */
const MAX_ZOOM = 2.7;
const CAR = 1.6;
/**
 * Plots from the middle of the street to its edge.
 */
const HALF_STREET = 1.3;
const LANE = 0.62;
const HOUSES = [
  'coffee',
  'bakery',
  'ck_townhouse',
  'restaurant',
  'ck_shop',
  'cinema',
  'hotel',
  'bank',
  'gym',
];
const TOWERS = ['office', 'flats_mid', 'ck_offmid', 'penthouse', 'ck_tower'];
const GREEN = ['t_round', 'd_hedge', 'tree', 't_bush', 'd_planter', 'flowers'];

/** Converts a position along and across the street to world pixels. */
function place(along: number, across: number): Point {
  // A plot along goes half a tile right and half a tile down, a plot across goes left and down. So
  // `place(2, 0)` is one full tile width and height away.
  return [((along - across) * TW) / 2, ((along + across) * TH) / 2];
}

export function drawRace(surface: Surface, size: Size, cars: RaceCar[], middle: number, view = VIEW) {
  const { wide, high } = size;
  // A width of 400 with a view of 100 gives zoom 2. A width of 1000 would give 5 and is capped at
  // 2.7, which shows more street instead.
  const scale = Math.min(MAX_ZOOM, wide / (2 * view));
  surface.fillStyle = withSky('#79bb59', '#8a7a58', '#1f3a3a');
  surface.fillRect(0, 0, wide, high);
  surface.save();
  surface.translate(wide / 2, high * 0.56);
  surface.scale(scale, scale);
  surface.translate(...(place(middle, 0).map((part) => -part) as [number, number]));
  // Plots to draw on each side, with 2 to spare for sprites that jut in. For 400 × 300 at zoom 2
  // it is 10.75, so a middle of 0.6 draws from -11 to 12.
  const reach = (wide / scale + high / scale) / 40 + 2;
  const [from, to] = [Math.floor(middle - reach), Math.ceil(middle + reach)];
  drawGround(surface, from, to);
  // A larger `across` lies lower on the screen and in front, so the rows must be drawn in rising
  // order, with the cars between houses and plants.
  drawRow(surface, TOWERS, -3.75, from, to);
  drawRow(surface, HOUSES, -2.35, from, to);
  for (const [index, car] of cars.entries()) drawCar(surface, car, laneOf(index));
  drawRow(surface, GREEN, 2.1, from, to);
  drawRow(surface, GREEN, 3.2, from, to);
  surface.restore();
}

function laneOf(index: number) {
  // Centres four lanes on the street: -0.93, -0.31, 0.31 and 0.93.
  return (index - 1.5) * LANE;
}

function strip(surface: Surface, colour: string, from: number, to: number, near: number, far: number) {
  area(surface, colour, place(from, near), place(to, near), place(to, far), place(from, far));
}

function drawGround(surface: Surface, from: number, to: number) {
  // Each strip is narrower than the one before and covers its middle, which leaves the borders
  // visible.
  strip(surface, withSky('#d9cbb4', '#b58d84', '#4a4a66'), from, to, -1.75, 1.65);
  strip(surface, withSky('#f0e6d2', '#cfa593', '#63627e'), from, to, -1.38, 1.38);
  strip(surface, withSky('#5d6069', '#55495a', '#2b2d42'), from, to, -HALF_STREET, HALF_STREET);
  for (const lane of [-1, 0, 1])
    for (let dash = from; dash < to; dash += 0.8)
      strip(
        surface,
        withSky('#f6f1e4', '#e7c9b8', '#9a9bb8'),
        dash,
        dash + 0.4,
        lane * LANE - 0.02,
        lane * LANE + 0.02,
      );
  drawChequers(surface, 0, 1);
  drawChequers(surface, TRACK_LENGTH, 3);
}

function drawChequers(surface: Surface, at: number, columns: number) {
  // Twelve squares fill the width of the street exactly.
  const side = HALF_STREET / 6;
  for (let column = 0; column < columns; column++)
    for (let row = 0; row < 12; row++) {
      const [along, across] = [at + column * side, -HALF_STREET + row * side];
      const colour = (row + column) % 2 ? '#1c1a22' : '#ffffff';
      strip(surface, colour, along, along + side, across, across + side);
    }
}

/** Derives the sprite from the position, so that it stays the same. */
function drawRow(surface: Surface, codes: string[], across: number, from: number, to: number) {
  for (let along = from; along <= to; along++) {
    // Positions before the start are negative, and so would be their remainder, hence `Math.abs`.
    // Plot 1 in the row at 2.1 gives 28, and 28 % 6 picks entry 4, the planter.
    const pick = Math.abs(along * 7 + Math.round(across * 10)) % codes.length;
    spr(surface, codes[pick] as string, ...place(along, across));
  }
}

function drawCar(surface: Surface, { model, name, at }: RaceCar, lane: number) {
  const [x, y] = place(at, lane);
  if (CUR.night > 0.3) shine(surface, glowImg(255, 214, 140), 0.6 * CUR.night, x + 19, y + 9, 46, 23);
  spot(surface, 'rgba(20,14,30,.3)', x, y + 1, 13, 6.5);
  const near = `car_${model}_px@hd`;
  // Requested at each drawing. As long as `spr` reports no success with it, the ordinary sprite is
  // drawn.
  requestPicture(near);
  // The detailed sprite has twice the size.
  if (!spr(surface, near, x, y, CAR / 2)) spr(surface, `car_${model}_px`, x, y, CAR);
  surface.font = '700 5.6px "DM Sans", sans-serif';
  surface.textAlign = 'center';
  surface.lineJoin = 'round';
  surface.lineWidth = 2;
  surface.strokeStyle = 'rgba(25,12,24,.85)';
  const words = zezoT(name);
  // The outline comes first, as it would otherwise cover the edges of the letters.
  surface.strokeText(words, x, y - 15);
  // Compares the name before `zezoT`, so it must stay equal to the one in `startingGrid`.
  surface.fillStyle = name === 'You' ? '#ffd84d' : '#ffffff';
  surface.fillText(words, x, y - 15);
}
