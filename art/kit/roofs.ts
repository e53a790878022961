/*
 * Builds flat, gabled and hipped roofs, plus chimneys and dormers, by adding boxes, quads and
 * triangles to the `Model` passed in. The pitched roofs draw inside `model.at`, with height 0 at
 * the top of the walls and the building's middle as origin, while `flatRoof` takes a plain height.
 * `dormer` hands its own small roof to `gableRoof`. Nothing is returned, so the geometry left in
 * the model is the result.
 */
import { CONCRETE, type Material, material, WHITE } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';
import { type WindowStyle, wallWindow } from './walls.ts';

const GRAVEL = material('#8d8f92', { pattern: 'rough' });

export function flatRoof(
  model: Model,
  [width, depth]: FlatPoint,
  y: number,
  wall: Material,
  { height = 0.75, floor = GRAVEL, cap = wall }: { height?: number; floor?: Material; cap?: Material } = {},
): void {
  const thick = 0.36;
  model.box([width, 0.1, depth], floor, { y });
  for (const side of [-1, 1]) {
    // Pieces sit half a thickness inside the edge, which keeps outer faces flush: a width of 10
    // gives x = 4.82 and a face at 5. The side walls are two thicknesses shorter, so they fit
    // between front and back without overlapping.
    const [x, z] = [side * (width / 2 - thick / 2), side * (depth / 2 - thick / 2)];
    model.box([width, height, thick], wall, { y, z });
    model.box([thick, height, depth - 2 * thick], wall, { y, x });
    model.box([width + 0.2, 0.14, thick + 0.2], cap, { y: y + height, z });
    model.box([thick + 0.2, 0.14, depth - thick], cap, { y: y + height, x });
  }
}

export interface GableStyle {
  /** Overhang beyond the walls. */
  over?: number;
  trim?: Material;
}

/** A roof with a ridge along x, and a gable of `wall` at each end. */
export function gableRoof(
  model: Model,
  [width, depth]: FlatPoint,
  height: number,
  tiles: Material,
  wall: Material,
  place: Placement,
  { over = 0.6, trim = WHITE }: GableStyle = {},
): void {
  const thick = 0.28;
  // The overhang continues the slope downwards, so it still crosses the wall plane at height 0.
  // Depth 8, height 3 and `over` 0.6 give -0.6 * 3 / 4 = -0.45. The depth must not be 0.
  const [half, eaves] = [width / 2 + over, (-over * height) / (depth / 2)];
  const up = ([x, y, z]: Point): Point => [x, y + thick, z];
  model.at(place, () => {
    // One pass draws a slope and the gable at positive x; the half turn supplies the opposite
    // pair.
    for (const side of [0, Math.PI]) {
      model.at({ turn: side }, () => {
        const front = depth / 2 + over;
        const [a, b]: [Point, Point] = [
          [-half, eaves, front],
          [half, eaves, front],
        ];
        const [c, d]: [Point, Point] = [
          [half, height, 0],
          [-half, height, 0],
        ];
        model.quad(up(a), up(b), up(c), up(d), tiles);
        model.quad(a, b, c, d, trim);
        model.quad(a, b, up(b), up(a), trim);
        model.quad(a, d, up(d), up(a), trim);
        model.quad(b, c, up(c), up(b), trim);
        model.triangles([width / 2, 0, depth / 2, width / 2, 0, -depth / 2, width / 2, height, 0], wall);
      });
    }
    model.box([2 * half + 0.1, 0.2, 0.34], tiles, { y: height + thick - 0.06 });
  });
}

/** A roof that slopes to all four sides. A higher `steep` shortens the ridge. */
export function hipRoof(
  model: Model,
  [width, depth]: FlatPoint,
  height: number,
  tiles: Material,
  place: Placement,
  { over = 0.6, trim = WHITE, steep = 1 }: GableStyle & { steep?: number } = {},
): void {
  const [x, z, eaves] = [width / 2 + over, depth / 2 + over, 0.25];
  // Half the ridge's length: width 12 and depth 8 give 6 - 4 = 2, and `steep` 1.5 gives 0, a
  // pyramid. Without the clamp, a deep plan would swap the ridge ends.
  const ridge = Math.max(0, width / 2 - (depth / 2) * steep);
  const [a, b, c, d]: [Point, Point, Point, Point] = [
    [-x, eaves, z],
    [x, eaves, z],
    [x, eaves, -z],
    [-x, eaves, -z],
  ];
  const [left, right]: [Point, Point] = [
    [-ridge, eaves + height, 0],
    [ridge, eaves + height, 0],
  ];
  model.at(place, () => {
    model.box([2 * x, eaves, 2 * z], trim);
    model.quad(a, b, right, left, tiles);
    model.quad(c, d, left, right, tiles);
    // Eaves corners come first in each triangle, because `slopesOf` takes the first two as the low
    // edge when it lays snow.
    model.triangles([...b, ...c, ...right, ...d, ...a, ...left], tiles);
  });
}

export function chimney(model: Model, height: number, brick: Material, place: Placement): void {
  model.at(place, () => {
    model.box([1, height, 0.9], brick);
    model.box([1.25, 0.2, 1.15], CONCRETE, { y: height });
    model.cylinder([0.2, 0.17], 0.45, material('#a3542f'), { y: height + 0.2 }, 8);
  });
}

export function dormer(
  model: Model,
  [width, height]: FlatPoint,
  tiles: Material,
  wall: Material,
  place: Placement,
  style: WindowStyle = {},
): void {
  model.at(place, () => {
    model.box([width, height, 2.2], wall, { z: -1.1 });
    wallWindow(model, [width * 0.52, height * 0.62], { y: 0.35 }, style);
    // The quarter turn makes the ridge run front to back, so the dormer's width is passed as the
    // roof's depth.
    const roof = { y: height, z: -1.1, turn: Math.PI / 2 };
    gableRoof(model, [2.3, width], width * 0.36, tiles, wall, roof, { over: 0.22 });
  });
}
