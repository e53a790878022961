import { css, type Rgb } from '../../../../map/light/colours.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { GP, GTi, RD } from '../../../../map/view/projection.ts';
import { isOnField } from '../../surroundings/farmland.ts';
import { fieldsOn } from './fields.ts';
import { drawGroup } from './groups.ts';
import { HILL_SPACING, hillAt, isOpen, isWood, onGround, VILLAGES } from './land.ts';

interface Thing {
  x: number;
  y: number;
  reach: Reach;
  draw(surface: Surface, left: number, top: number): void;
}

/** How far an object reaches around its position, in world pixels. */
interface Reach {
  across: number;
  up: number;
  down: number;
}

const MAX_REACH: Reach = { across: 400, up: 200, down: 200 };
const TREES: Reach = { across: 72, up: 72, down: 40 };
const HOUSE: Reach = { across: 100, up: 200, down: 60 };
/** Plots between groups of trees. */
const TREE_SPACING = 2;

/** The colours of a hill's sunny and shaded side. */
const GREEN: readonly [Rgb, Rgb] = [
  [244, 250, 130],
  [10, 72, 40],
];
const SNOWY: readonly [Rgb, Rgb] = [
  [255, 255, 255],
  [96, 124, 176],
];

/** The houses of a village, in plots from its middle. */
const HOUSES: readonly (readonly [code: string, dx: number, dy: number])[] = [
  ['v_church', 1, 1],
  ['v_manor', -1.2, 1],
  ['house', 1, -1.2],
  ['cabin', -1.2, -1.2],
  ['house', 2.7, 1],
  ['cabin', -3, 1],
  ['ck_cottage', 1, 2.8],
  ['house', -1.2, 3],
  ['ck_cottage', 2.8, -1.2],
  ['house', -1.2, -3.1],
];

/** Draws hills, woods and villages within a part of the land. `part` is in world pixels after the map's rotation. */
export function drawCountry(surface: Surface, part: Bounds) {
  const { left, top, right, bottom } = part;
  const isNear = ({ x, y, reach: { across, up, down } }: Thing) => {
    const [sx, sy] = GP(x, y);
    return sx + across > left && sx - across < right && sy + down > top && sy - up < bottom;
  };
  const land = plotsAround({
    left: left - MAX_REACH.across,
    top: top - MAX_REACH.down,
    right: right + MAX_REACH.across,
    bottom: bottom + MAX_REACH.up,
  });
  for (const hill of hillsIn(land)) if (isNear(hill)) hill.draw(surface, ...GP(hill.x, hill.y));
  const objects = [...treesIn(land), ...houses].filter(isNear);
  for (const { x, y, draw } of objects.sort((one, other) => RD(one.x, one.y) - RD(other.x, other.y)))
    draw(surface, ...GP(x, y));
}

function plotsAround({ left, top, right, bottom }: Bounds): Bounds {
  const corners = [GTi(left, top), GTi(right, top), GTi(right, bottom), GTi(left, bottom)];
  const columns = corners.map(([x, y]) => y / TH + x / TW);
  const rows = corners.map(([x, y]) => y / TH - x / TW);
  return {
    left: Math.floor(Math.min(...columns)),
    top: Math.floor(Math.min(...rows)),
    right: Math.ceil(Math.max(...columns)),
    bottom: Math.ceil(Math.max(...rows)),
  };
}

const hills = new Map<string, Thing[]>();

function hillsIn({ left, top, right, bottom }: Bounds) {
  const visible: Thing[] = [];
  for (let i = Math.floor(left / HILL_SPACING); i <= right / HILL_SPACING; i++)
    for (let j = Math.floor(top / HILL_SPACING); j <= bottom / HILL_SPACING; j++) {
      const raised = hills.get(`${i},${j}`) ?? raise(i, j);
      hills.set(`${i},${j}`, raised);
      visible.push(...raised);
    }
  return visible;
}

function raise(i: number, j: number): Thing[] {
  const hill = hillAt(i, j);
  if (!hill) return [];
  const { x, y, wide, tall } = hill;
  const reach = { across: wide, up: tall, down: tall };
  return [{ x, y, reach, draw: (surface, left, top) => drawHill(surface, left, top, wide, tall) }];
}

/** By chunks of `CHUNK_SIZE` plots. Woods never change, so nothing is evicted. */
const woods = new Map<string, Thing[]>();
const CHUNK_SIZE = 16;

function treesIn({ left, top, right, bottom }: Bounds) {
  const trees: Thing[] = [];
  for (let i = Math.floor(left / CHUNK_SIZE); i <= right / CHUNK_SIZE; i++)
    for (let j = Math.floor(top / CHUNK_SIZE); j <= bottom / CHUNK_SIZE; j++) {
      const planted = woods.get(`${i},${j}`) ?? plant(CHUNK_SIZE * i, CHUNK_SIZE * j);
      woods.set(`${i},${j}`, planted);
      trees.push(...planted);
    }
  return trees;
}

function plant(left: number, top: number) {
  const trees: Thing[] = [];
  const fields = fieldsOn({
    left: onGround(left, top + CHUNK_SIZE)[0],
    top: onGround(left, top)[1],
    right: onGround(left + CHUNK_SIZE, top)[0],
    bottom: onGround(left + CHUNK_SIZE, top + CHUNK_SIZE)[1],
  });
  for (let x = left; x < left + CHUNK_SIZE; x += TREE_SPACING)
    for (let y = top; y < top + CHUNK_SIZE; y += TREE_SPACING) {
      const h = hsh(x + 300, y + 300);
      const isThick = isWood(x, y);
      if ((!isThick && h > 100) || !isOpen(x, y) || isOnField(onGround(x, y), fields)) continue;
      trees.push({
        x,
        y,
        reach: TREES,
        draw: (surface, across, down) => drawGroup(surface, across, down, h, isThick),
      });
    }
  return trees;
}

const houses = VILLAGES.flatMap((village, index) =>
  HOUSES.flatMap(([code, dx, dy], place): Thing[] => {
    // Mirrors villages and leaves out houses, so that no two look the same.
    const [right, down] = index % 2 ? [dy, dx] : [dx, dy];
    if (place > 3 && (place + index) % 4 === 0) return [];
    const draw = (surface: Surface, left: number, top: number) => {
      const light = lamplight();
      if (light) shine(surface, glowImg(255, 186, 96), 0.22 * light, left, top, 170, 90);
      spr(surface, code, left, top);
      if (light) shine(surface, glowImg(255, 200, 110), 0.34 * light, left, top - 14, 60, 44);
    };
    return [{ x: village.x + (index % 3 ? right : -right), y: village.y + down, reach: HOUSE, draw }];
  }),
);

/** Draws a hill as light and shade, so that fields and meadows stay visible. */
function drawHill(surface: Surface, x: number, y: number, wide: number, tall: number) {
  const [sunny, shady] = CUR.w === 'snow' ? SNOWY : GREEN;
  surface.save();
  surface.translate(x, y);
  surface.scale(wide, tall);
  for (const [colour, strength, aside, reach] of [
    [shady, 0.34, 0.3, 0.7],
    [sunny, 0.42 * CUR.day, -0.22, 0.76],
  ] as const) {
    const slope = surface.createRadialGradient(aside, aside, 0, aside, aside, reach);
    slope.addColorStop(0, css(colour, strength));
    slope.addColorStop(0.5, css(colour, 0.55 * strength));
    slope.addColorStop(1, css(colour, 0));
    surface.fillStyle = slope;
    surface.fillRect(-1, -1, 2, 2);
  }
  surface.restore();
}
