import { inRoom } from '../../../../art/kit/furnish.ts';
import { type Material, material } from '../../../../art/kit/material.ts';
import type { Model, Point } from '../../../../art/kit/model.ts';
import { type HouseDesign, ROOF_COLOUR, WALL_COLOUR } from '../../../../records/houses/house-design.ts';
import { chimneyOn, fireplacesIn } from '../drawing/chimney.ts';
import { STOREY } from '../drawing/grid.ts';
import { awayFrom, EAVES, PITCH, type RoofPlan, roofsOf } from '../drawing/roof-shape.ts';
import { allCells } from '../drawing/rooms.ts';
import { CELL, LVH, WH } from './heights.ts';
import type { Storey } from './storeys.ts';

/** Metres that a roof rises for each cell, as on the map. */
const RISE = (PITCH / STOREY) * LVH * CELL;
const BOARD = 0.16;
const TRIM = material('#f7f4ee');

interface Plan extends Omit<RoofPlan, 'storey'> {
  /** The top of the walls below, in metres. */
  height: number;
  tiles: string;
  walls: string;
}

type Corner = readonly [u: number, v: number];

export function buildRoofs(model: Model, design: HouseDesign, storeys: readonly Storey[]) {
  const { roof, wc = WALL_COLOUR } = design;
  const look = { tiles: roof?.c ?? ROOF_COLOUR, walls: wc };
  const fireplaces = fireplacesIn(storeys);
  inRoom(model, () => {
    for (const [index, { storey, ...shape }] of roofsOf(design, storeys).reverse().entries()) {
      const plan: Plan = { ...look, ...shape, height: (storey.index * LVH + WH) * CELL };
      buildRoof(model, plan);
      const chimney = chimneyOn(plan, fireplaces, !index);
      if (chimney) buildChimney(model, plan, chimney);
    }
  });
}

function buildRoof(model: Model, plan: Plan) {
  const cells = allCells().filter(([x, y]) => plan.covers(x, y));
  if (plan.style === 'flat') for (const cell of cells) flatRoof(model, plan, cell);
  else if (cells.length) pitchedRoof(model, plan, cells);
}

function buildChimney(model: Model, { height, riseOf }: Plan, [x, y]: Corner) {
  const top = height + RISE * riseOf(x + 0.5, y + 0.5) + 1.1;
  const place = { x: (x + 0.5) * CELL, z: (y + 0.48) * CELL };
  const brick = material('#a8543e', { pattern: 'brick', size: 0.2 });
  model.box([0.68, top - height, 0.6], brick, { ...place, y: height });
  model.box([0.84, 0.16, 0.76], TRIM, { ...place, y: top });
  model.box([0.32, 0.3, 0.3], material('#78422f'), { ...place, y: top + 0.16 });
}

function flatRoof(model: Model, { covers, height, tiles }: Plan, [x, y]: Corner) {
  const [left, top, base] = [(x + 0.5) * CELL, (y + 0.5) * CELL, height];
  const roofing = material(tiles, { pattern: 'slab', size: CELL / 2 });
  model.box([CELL, 0.12, CELL], roofing, { x: left, y: base, z: top });
  for (const [dx, dy] of [
    [1, 0],
    [-1, 0],
    [0, 1],
    [0, -1],
  ] as const) {
    if (covers(x + dx, y + dy)) continue;
    const size: Point = dx ? [0.26, 0.42, CELL + 0.26] : [CELL + 0.26, 0.42, 0.26];
    model.box(size, TRIM, { x: left + (dx * CELL) / 2, y: base - 0.04, z: top + (dy * CELL) / 2 });
  }
}

function pitchedRoof(
  model: Model,
  { leansOn, riseOf, steep, height, tiles, walls }: Plan,
  cells: readonly Corner[],
) {
  const roofing = material(tiles, { pattern: 'tile', size: 0.34 });
  const boards = material(walls, { pattern: 'siding', size: 0.22 });
  const above = ([u, v]: Corner, drop = 0): Point => {
    const [dx, dy] = awayFrom(leansOn, u, v);
    const rise = riseOf(u, v) || (dx || dy ? -EAVES * steep : 0);
    return [(u + EAVES * dx) * CELL, height + RISE * rise + BOARD - drop, (v + EAVES * dy) * CELL];
  };
  const onWall = ([u, v]: Corner, rise = riseOf(u, v)): Point => [
    u * CELL,
    height + RISE * rise + (rise && BOARD / 2),
    v * CELL,
  ];

  for (const [x, y] of cells) {
    for (const v of [y, y + 0.5]) for (const u of [x, x + 0.5]) quarter(u, v);
    for (const [from, to, dx, dy] of [
      [[x + 1, y], [x, y], 0, -1],
      [[x, y + 1], [x + 1, y + 1], 0, 1],
      [[x, y], [x, y + 1], -1, 0],
      [[x + 1, y + 1], [x + 1, y], 1, 0],
    ] as const)
      if (!leansOn(x + dx, y + dy)) edge(from, to);
  }

  /** A quarter of a cell's roof is flat, or has one fold. */
  function quarter(u: number, v: number) {
    const corners: Corner[] = [
      [u, v],
      [u, v + 0.5],
      [u + 0.5, v + 0.5],
      [u + 0.5, v],
    ];
    const [back = 0, left = 0, front = 0, right = 0] = corners.map(([x, y]) => riseOf(x, y));
    const turned = back !== front && right === left ? corners : [...corners.slice(1), ...corners.slice(0, 1)];
    const [a, b, c, d] = turned.map((corner) => above(corner)) as [Point, Point, Point, Point];
    triangle(a, b, c, roofing);
    triangle(a, c, d, roofing);
  }

  function triangle(a: Point, b: Point, c: Point, paint: Material) {
    model.triangles([...a, ...b, ...c], paint);
  }

  function edge(from: Corner, to: Corner) {
    const middle: Corner = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
    for (const [start, end] of [
      [from, middle],
      [middle, to],
    ] as const) {
      model.quad(above(start, BOARD), above(end, BOARD), above(end), above(start), TRIM);
      if (riseOf(...start) || riseOf(...end))
        model.quad(onWall(start, 0), onWall(end, 0), onWall(end), onWall(start), boards);
    }
  }
}
