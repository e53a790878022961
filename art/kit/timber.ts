import { type Material, material, shaded, WOOD } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';

const BEAM = material('#6b4327');

/** Walls of round logs that cross at the corners. */
export function logWalls(model: Model, [width, depth]: FlatPoint, height: number, log = WOOD): void {
  const thick = 0.52;
  const rows = Math.round(height / thick);
  model.box([width - 0.2, height, depth - 0.2], shaded(log, 0.5));
  for (let row = 0; row < rows; row++) {
    const y = (row + 0.5) * thick;
    for (const side of [-1, 1]) {
      const [x, z] = [width / 2 + 0.45, depth / 2 + 0.45];
      const bark = () => shaded(log, 0.85 + 0.35 * model.random());
      model.bar([-x, y, (side * depth) / 2], [x, y, (side * depth) / 2], 0.3, bark(), 7);
      model.bar([(side * width) / 2, y + 0.2, -z], [(side * width) / 2, y + 0.2, z], 0.3, bark(), 7);
    }
  }
}

/** Timber framing for a plastered wall: posts, rails, and a brace in each outer bay. */
export function beams(
  model: Model,
  [length, height]: FlatPoint,
  bays: number,
  place: Placement = {},
  wood = BEAM,
): void {
  const bay = length / bays;
  model.at(place, () => {
    for (const y of [0, height - 0.26]) model.box([length, 0.26, 0.14], wood, { y, z: 0.05 });
    for (let post = 0; post <= bays; post++)
      model.box([0.26, height, 0.14], wood, { x: post * bay - length / 2, z: 0.05 });
    for (const side of [-1, 1]) {
      const [inner, outer] = [side * (length / 2 - bay), (side * length) / 2];
      model.bar([outer, 0.1, 0.05], [inner, height - 0.1, 0.05], 0.12, wood, 4);
    }
  });
}

export interface RoofProfile {
  /** [z, y] points from the front eaves over the ridge to the back eaves. */
  readonly profile: readonly FlatPoint[];
  readonly length: number;
  readonly tiles: Material;
  readonly trim: Material;
  /** Fills the space below the roof. */
  readonly wall: Material;
  readonly over?: number;
  readonly thick?: number;
}

/** A roof with any profile, extruded along x, such as a barrel vault. */
export function profileRoof(model: Model, roof: RoofProfile, place: Placement = {}): void {
  const { profile, length, tiles, trim, wall, over = 0.5, thick = 0.3 } = roof;
  const half = length / 2 + over;
  model.at(place, () => {
    profile.slice(1).forEach(([toZ, toY], index) => {
      const [z, y] = profile[index] as FlatPoint;
      const corner = (x: number, up: number): [Point, Point] => [
        [x, y + up, z],
        [x, toY + up, toZ],
      ];
      const [[a, d], [b, c]] = [corner(-half, thick), corner(half, thick)];
      const [[e, h], [f, g]] = [corner(-half, 0), corner(half, 0)];
      model.quad(a, b, c, d, tiles);
      model.quad(h, g, f, e, trim);
      model.quad(f, g, c, b, trim);
      model.quad(h, e, a, d, trim);
    });
    for (const end of [profile[0], profile.at(-1)] as FlatPoint[])
      model.box([2 * half, thick, 0.08], trim, { y: end[1], z: end[0] });
    const outline = profile.map(([z, y]): FlatPoint => [-z * 0.94, y]);
    model.slab(outline, length, wall, { turn: Math.PI / 2 });
  });
}
