/*
 * Builds painters that draw a roof one cell at a time, either pitched or flat. For a pitched roof,
 * `riseOf` gives the height at grid points, `slopes` hands over triangles of each cell, and
 * `point` turns their corners into screen points with the eaves included. Attic walls come first,
 * then slopes with their tiles, edges and ridges, as later paint covers earlier paint. A flat roof
 * is a level surface with a parapet along its open sides and equipment on inner cells.
 */
import { lamplit } from '../../../map/buildings/custom-house/house-cells.ts';
import { type Corner, type Half, slopes } from '../../../map/buildings/custom-house/house-roof.ts';
import type { Rgb } from '../../../map/light/colours.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { line, type Point, type Surface } from '../../../map/shapes/paint.ts';
import { at } from './grid.ts';
import { awayFrom, EAVES, PITCH, type RoofPlan } from './roof-shape.ts';
import { block, patch, scaleOf } from './solid.ts';
import { drawAttic } from './walls.ts';

/** The scale from which single tiles are drawn. */
const TILES_FROM = 0.45;
/** Rows of tiles per cell. */
const ROWS = 5;
const TRIM: Rgb = [250, 246, 238];
const GUTTER: Rgb = [206, 210, 214];
/**
 * Pixels above the top of the walls.
 */
const PARAPET = 7;

interface RoofLook extends Omit<RoofPlan, 'storey'> {
  /** The height of the walls below. */
  height: number;
  tiles: Rgb;
  walls: Rgb;
}

/** Returns a function that draws the roof above one cell. */
export function lkRoof(look: RoofLook) {
  return look.style === 'flat' ? flatRoof(look) : pitchedRoof(look);
}

function pitchedRoof({ covers, leansOn, riseOf, steep, height, tiles, walls }: RoofLook) {
  const point = ([u, v, rise]: Corner): Point => {
    // Corners on the rim move outwards, and inner ones stay. Because this asks `leansOn`, a roof
    // is not pushed into the wall of a higher storey.
    const [dx, dy] = awayFrom(leansOn, u, v);
    const drop = dx || dy ? -EAVES * steep : 0;
    // Only a rise of 0 is replaced by the drop, so eaves hang 4.2 pixels below the wall's top at
    // full steepness, while the sloping ends of a gable keep their height.
    return at(u + EAVES * dx, v + EAVES * dy, height + PITCH * (rise || drop));
  };
  const drawCell = slopes({
    riseOf,
    drawHalf(surface, half, light) {
      patch(surface, lamplit(tiles, light), ...half.map(point));
      if (scaleOf(surface) > TILES_FROM) drawTiles(surface, half, light);
    },
  });

  /** Draws level rows of tiles, whatever direction the slope faces. */
  function drawTiles(surface: Surface, half: Half, light: number) {
    const rises = half.map(([, , rise]) => rise);
    // Scaling with `steep` gives low roofs as many rows per cell as usual ones.
    const row = steep / ROWS;
    const joint = lamplit(tiles, 0.84 * light);
    // The tolerance keeps a row that lies on the lowest corner despite rounding. With rows of 0.2,
    // a triangle from 0.5 to 1 starts at index 3 and gets lines at 0.6, 0.8 and 1.
    const first = Math.ceil(Math.min(...rises) / row - 0.01);
    for (let index = first; index * row < Math.max(...rises) + 0.001; index++) {
      const [from, to] = levelIn(half, index * row);
      // A level triangle, or one that is only touched at a corner, has no line to draw.
      if (!from || !to) continue;
      line(surface, joint, 1, point(from), point(to));
      // Hashing the place of the line, not a random number, keeps the pattern the same on every
      // redraw.
      const chance =
        hsh(Math.round(4 * (from[0] + to[0])) + 31 * index, Math.round(4 * (from[1] + to[1]))) % 7;
      const [next, nextTo] = levelIn(half, (index + 0.5) * row);
      // Results 0 to 2 out of 7 get a stripe half a row higher: a bright one for 0, darker ones
      // for 1 and 2, each shifted by another fifth. Near the top, that level may miss the
      // triangle.
      if (chance < 3 && next && nextTo)
        line(
          surface,
          lamplit(tiles, (chance ? 0.94 : 1.07) * light),
          2.4,
          interpolate(point(next), point(nextTo), 0.2 * chance),
          interpolate(point(next), point(nextTo), 0.5 + 0.2 * chance),
        );
    }
  }

  return (surface: Surface, x: number, y: number) => {
    const edge = (u: number, v: number): Corner => [u, v, riseOf(u, v)];
    // The midpoint is needed because a part with an odd width has its ridge in the middle of a
    // cell.
    const front = [edge(x, y + 1), edge(x + 0.5, y + 1), edge(x + 1, y + 1)] as const;
    const right = [edge(x + 1, y + 1), edge(x + 1, y + 0.5), edge(x + 1, y)] as const;
    const back = [edge(x, y), edge(x + 0.5, y), edge(x + 1, y)] as const;
    const left = [edge(x, y + 1), edge(x, y + 0.5), edge(x, y)] as const;
    const open = {
      front: !leansOn(x, y + 1),
      right: !leansOn(x + 1, y),
      back: !leansOn(x, y - 1),
      left: !leansOn(x - 1, y),
    };
    // Only the front and right sides can show an attic wall. It precedes the slopes, so that the
    // overhanging roof covers its upper edge.
    if (open.front) drawAttic(surface, front, { ...{ height, walls, light: 1 }, pitch: PITCH, riseOf });
    if (open.right) drawAttic(surface, right, { ...{ height, walls, light: 0.78 }, pitch: PITCH, riseOf });
    drawCell(surface, x, y);
    for (const [isOpen, corners, light] of [
      [open.back, back, 0.9],
      [open.left, left, 1],
      [open.front, front, 1],
      [open.right, right, 0.8],
    ] as const)
      if (isOpen)
        drawEdge(surface, corners.map(point), light, {
          isGutter: corners.every(([, , rise]) => !rise),
          isFront: corners !== back && corners !== left,
        });
    // Cells that the roof merely leans on get no ridge.
    if (covers(x, y)) drawRidge(surface, x, y);
  };

  function drawEdge(
    surface: Surface,
    points: Point[],
    light: number,
    { isGutter, isFront }: { isGutter: boolean; isFront: boolean },
  ) {
    const low = points.map(([x, y]): Point => [x, y + 3]);
    if (isFront) line(surface, lamplit(TRIM, 0.78 * light), 2.6, ...low);
    line(surface, lamplit(isGutter ? GUTTER : TRIM, 1.02 * light), 2, ...points);
  }

  function drawRidge(surface: Surface, x: number, y: number) {
    // Two lines through the middle of the cell, and two along its back and left sides. The other
    // sides belong to the next cells, so no ridge is drawn twice.
    for (const [u, v, du, dv] of [
      [x, y + 0.5, 1, 0],
      [x + 0.5, y, 0, 1],
      [x, y, 1, 0],
      [x, y, 0, 1],
    ] as const) {
      const [from, to] = [riseOf(u, v), riseOf(u + du, v + dv)];
      const isRidge =
        from === to &&
        from > 0 &&
        riseOf(u + dv / 2, v + du / 2) < from &&
        riseOf(u - dv / 2, v - du / 2) < from;
      if (!isRidge) continue;
      const ends = [point([u, v, from]), point([u + du, v + dv, to])] as const;
      line(surface, lamplit(tiles, 0.7), 3.4, ...ends);
      line(surface, lamplit(tiles, 1.2), 1.4, ...ends.map(([left, top]): Point => [left, top - 1]));
    }
  }
}

/** Returns the two points on the sides of a triangle that have this height. */
function levelIn(half: Half, level: number): Corner[] {
  const found: Corner[] = [];
  for (const [index, from] of half.entries()) {
    const to = half[(index + 1) % 3] as Corner;
    const share = (level - from[2]) / (to[2] - from[2]);
    // A level side divides by 0, and this form of the test also rejects the resulting NaN. With
    // rises 0, 0 and 1, level 0.4 is found on the other two sides, at shares 0.4 and 0.6.
    if (!(share >= -0.001 && share <= 1.001)) continue;
    const corner: Corner = [from[0] + share * (to[0] - from[0]), from[1] + share * (to[1] - from[1]), level];
    // A level through a corner is found on both of its sides, but counts once.
    if (found.every(([u, v]) => Math.abs(u - corner[0]) + Math.abs(v - corner[1]) > 0.01)) found.push(corner);
  }
  return found;
}

function interpolate([x, y]: Point, [toX, toY]: Point, share: number): Point {
  return [x + (toX - x) * share, y + (toY - y) * share];
}

/** Flat roofs have a parapet, and equipment such as solar panels. */
function flatRoof({ covers, height, tiles }: RoofLook) {
  const top = height + PARAPET;
  return (surface: Surface, x: number, y: number) => {
    const [u, v] = [x + 1, y + 1];
    // In front, the parapet also covers the top of the wall.
    const rim = (left: number, far: number, right: number, near: number, low = height) =>
      block(surface, TRIM, [left, far, right, near], [low, top]);
    const [back, left, front, right] = [
      [x, y - 1],
      [x - 1, y],
      [x, v],
      [u, y],
    ].map(([column = 0, row = 0]) => !covers(column, row));
    patch(surface, lamplit(tiles, 1), at(x, y, height), at(u, y, height), at(u, v, height), at(x, v, height));
    if (back) rim(x, y, u, y + 0.14);
    if (left) rim(x, y, x + 0.14, v);
    // Equipment needs covered cells on all four sides. It follows the back and left parapets and
    // precedes the nearer ones, which may overlap it.
    if (!(back || left || front || right)) drawOnRoof(surface, x, y, height);
    if (right) rim(u - 0.14, y, u, v, height - 3);
    if (front) rim(x, v - 0.14, u, v, height - 3);
  };
}

const GLASS: Rgb = [58, 84, 140];
const METAL: Rgb = [196, 200, 204];

function drawOnRoof(surface: Surface, x: number, y: number, height: number) {
  // Depends only on the cell, so equipment stays in place: kinds 1 and 3 get solar panels, 0 a
  // metal block, and 2 and 4 nothing.
  const kind = (x + 2 * y) % 5;
  if (kind === 1 || kind === 3) {
    const panel = (u: number) => {
      const corners = [at(u, y + 0.15, height + 14), at(u + 0.42, y + 0.15, height + 14)] as const;
      // Listed from right to left, so that both edges together go around the panel. Its back is 11
      // pixels higher than its front.
      const low = [at(u + 0.42, y + 0.85, height + 3), at(u, y + 0.85, height + 3)] as const;
      patch(surface, lamplit(METAL, 0.7), ...corners, ...low);
      patch(surface, lamplit(GLASS, 1), ...corners, ...low);
      for (const share of [0.33, 0.66])
        line(
          surface,
          lamplit(METAL, 0.8),
          0.7,
          interpolate(corners[0], low[1], share),
          interpolate(corners[1], low[0], share),
        );
    };
    panel(x + 0.04);
    panel(x + 0.52);
  } else if (kind === 0)
    block(surface, METAL, [x + 0.25, y + 0.3, x + 0.75, y + 0.75], [height, height + 11]);
}
