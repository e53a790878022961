import { css, type Rgb } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import type { Bounds } from '../../../map/pictures/cached-layer.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { gNoise } from '../../../map/plots/hash.ts';
import { area, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { scatter } from './chance.ts';

/** The farthest, right, nearest and left corner. */
type Ground = readonly [Point, Point, Point, Point];

export interface Field {
  ground: Ground;
  h: number;
}

/** The side of a field, in plots. */
const SIDE = 6.5;
/** The minimum distance between a map and its fields, in fields. */
const MAP_DISTANCE = 0.7;
/** The vertical range of the hills behind a map, in world pixels from its farthest corner. */
const SLOPES = [-340, 110] as const;

interface Crop {
  earth: Rgb;
  row: Rgb;
  /** The distance between two rows in plots, and the fraction of it that a row covers. */
  spacing: number;
  wide: number;
  /** The dash pattern that shows single plants, if zoomed in. */
  plants?: [long: number, spacing: number];
}

const CROPS: readonly Crop[] = [
  { earth: [206, 162, 68], row: [232, 194, 96], spacing: 0.2, wide: 0.6, plants: [5, 1.6] },
  { earth: [126, 196, 70], row: [146, 212, 84], spacing: 0.9, wide: 0.5 },
  { earth: [150, 112, 66], row: [104, 172, 58], spacing: 0.3, wide: 0.66, plants: [4, 2] },
  { earth: [152, 204, 80], row: [138, 194, 70], spacing: 0.45, wide: 0.5 },
  { earth: [166, 122, 78], row: [146, 102, 62], spacing: 0.25, wide: 0.46 },
  { earth: [104, 176, 60], row: [124, 192, 70], spacing: 0.25, wide: 0.5, plants: [5, 1.6] },
];
const SNOWY: Crop = { earth: [232, 238, 247], row: [204, 214, 230], spacing: 0.4, wide: 0.3 };

/** Returns the fields within a part of the land around a map, from back to front. They are the same for all players. */
export function fieldsIn(corners: Ground, part: Bounds, scale: number): Field[] {
  const side = SIDE * scale;
  const at = (u: number, v: number): Point => [(side * (u - v) * TW) / 2, (side * (u + v) * TH) / 2];
  const over = ([x, y]: Point): Point => [(x / TW + y / TH) / side, (y / TH - x / TW) / side];
  const corner = (i: number, j: number) =>
    at(i + 0.36 * (scatter(i, j) / 1000 - 0.5), j + 0.36 * (scatter(j, i + 7) / 1000 - 0.5));
  const [[mapU, mapV], [endU, endV]] = [over(corners[0]), over(corners[2])];
  const foot = corners[0][1];

  function isFarmed(i: number, j: number) {
    const isOnMap =
      i + 1 > mapU - MAP_DISTANCE &&
      i < endU + MAP_DISTANCE &&
      j + 1 > mapV - MAP_DISTANCE &&
      j < endV + MAP_DISTANCE;
    const [top, bottom] = [at(i, j)[1] - foot, at(i + 1, j + 1)[1] - foot];
    const isOnSlopes = bottom > SLOPES[0] && top < SLOPES[1];
    return !isOnMap && !isOnSlopes && gNoise(1.7 * i + 40, 1.7 * j + 90) > 0.5;
  }

  const { left, top, right, bottom } = part;
  const [[firstI], [, firstJ], [lastI], [, lastJ]] = [
    over([left, top]),
    over([right, top]),
    over([right, bottom]),
    over([left, bottom]),
  ];
  const fields: Field[] = [];
  for (let i = Math.floor(firstI - 0.4); i <= lastI + 0.4; i++)
    for (let j = Math.floor(firstJ - 0.4); j <= lastJ + 0.4; j++) {
      if (!isFarmed(i, j)) continue;
      const ground = [corner(i, j), corner(i + 1, j), corner(i + 1, j + 1), corner(i, j + 1)] as const;
      const field: Field = { ground, h: scatter(i + 3, j) };
      if (isWithin(field, part)) fields.push(field);
    }
  return fields;
}

/** Includes the hedges around it. */
export function isWithin({ ground: [farthest, right, nearest, left] }: Field, part: Bounds) {
  const hedge = 40;
  return (
    left[0] < part.right + hedge &&
    right[0] > part.left - hedge &&
    farthest[1] < part.bottom + hedge &&
    nearest[1] > part.top - hedge
  );
}

export function isOnField([x, y]: Point, fields: readonly Field[]) {
  return fields.some(({ ground }) =>
    ground.every(([x0, y0], index) => {
      const [x1, y1] = ground[(index + 1) % 4] as Point;
      return (x1 - x0) * (y - y0) > (y1 - y0) * (x - x0);
    }),
  );
}

export function drawField(surface: Surface, { ground, h }: Field, scale: number) {
  const strips = 1 + (h % 3);
  const isAlong = h % 2 > 0;
  const [a, b, c, d] = isAlong ? ground : ([ground[1], ground[2], ground[3], ground[0]] as const);
  for (let strip = 0; strip < strips; strip++) {
    const [from, to] = [0.035 + (0.93 * strip) / strips, 0.035 + (0.93 * (strip + 1)) / strips - 0.012];
    const crop = CUR.w === 'snow' ? SNOWY : (CROPS[scatter(h, strip) % CROPS.length] as Crop);
    drawStrip(
      surface,
      crop,
      scale,
      (along, across) => {
        const share = from + across * (to - from);
        return interpolate(interpolate(a, d, share), interpolate(b, c, share), 0.035 + 0.93 * along);
      },
      SIDE * (to - from),
    );
  }
}

function drawStrip(
  surface: Surface,
  { earth, row, spacing, wide, plants }: Crop,
  scale: number,
  at: (along: number, across: number) => Point,
  plots: number,
) {
  area(surface, css(earth, 1), at(0, 0), at(1, 0), at(1, 1), at(0, 1));
  const rows = Math.round(plots / spacing);
  surface.beginPath();
  for (let index = 0; index < rows; index++) {
    const across = (index + 0.5) / rows;
    surface.moveTo(...at(0.01, across));
    surface.lineTo(...at(0.99, across));
  }
  // Rows are foreshortened.
  surface.lineWidth = spacing * wide * TH * 0.9 * scale;
  surface.strokeStyle = css(row, 1);
  const isNear = scale * pixelsOn(surface) > 0.6;
  if (plants && isNear) surface.setLineDash(plants.map((length) => length * scale));
  surface.stroke();
  surface.setLineDash([]);
}

/** Device pixels per world pixel, also on rotated ground. */
function pixelsOn(surface: Surface) {
  const { a, b, c, d } = surface.getTransform();
  return Math.sqrt(Math.abs(a * d - b * c));
}

export function interpolate([x0, y0]: Point, [x1, y1]: Point, share: number): Point {
  return [x0 + share * (x1 - x0), y0 + share * (y1 - y0)];
}

/** The layers of a hedge, from its shadow to the light on top. Widths and heights are in world pixels. */
const LEAVES: readonly (readonly [width: number, up: number, green: string, snowy: string])[] = [
  [13, -2, 'rgba(20,60,16,.3)', 'rgba(90,110,150,.3)'],
  [11, 3, '#3f7f2c', '#6d8f74'],
  [8, 5.5, '#5da33a', '#dfe8f2'],
  [4, 7.5, '#86c552', '#ffffff'],
];

export function drawHedges(surface: Surface, fields: readonly Field[], scale: number) {
  // When zoomed out, single bushes aren't visible, and would take long to draw.
  const isNear = scale * pixelsOn(surface) > 0.35;
  surface.save();
  surface.lineCap = 'round';
  for (const [width, up, green, snowy] of LEAVES) {
    surface.beginPath();
    for (const { ground } of fields)
      for (const [index, [x, y]] of ground.entries()) {
        const [toX, toY] = ground[(index + 1) % 4] as Point;
        surface.moveTo(x, y - up * scale);
        surface.lineTo(toX, toY - up * scale);
      }
    surface.lineWidth = width * scale;
    surface.strokeStyle = CUR.w === 'snow' ? snowy : green;
    if (isNear) surface.setLineDash([0, 8 * scale]);
    surface.stroke();
  }
  surface.restore();
}
