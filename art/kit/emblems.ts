/*
 * Makes shapes for signs, some from flat outlines and some from rings of corners. `star` turns its
 * outline into a slab and also serves `coin`, while `heart` returns bare points and leaves the
 * size and the drawing to the caller. `brilliant` joins three rings, a foot and a centre with
 * glass facets and bright edge bars.
 */
import { between, type Face, glassFace, ringOf } from './glass.ts';
import { cycle } from './lists.ts';
import { GOLD, type Material, material, shaded } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';

/** Signs without letters. Upright ones face +z, with their origin at the bottom. */

const DARK_GOLD = material('#c98a1e', { gloss: 0.6, glow: '#ffa028', strength: 0.28 });
const LIT_GOLD = material('#ffc93d', { gloss: 0.8, glow: '#ffc650', strength: 1 });
const EDGE = material('#eafcff', { gloss: 0.6, glow: '#7fe6ff', strength: 0.95 });

export function star(model: Model, radius: number, paint: Material, place: Placement, depth = 0.2): void {
  // Outer and inner corners alternate. Sine gives x, so the first tip points up: for radius 1,
  // point 0 is (0, 1) and point 5 is (0, -0.42).
  const outline = Array.from({ length: 10 }, (_, point): FlatPoint => {
    const reach = point % 2 ? radius * 0.42 : radius;
    const angle = (point / 10) * 2 * Math.PI;
    return [reach * Math.sin(angle), reach * Math.cos(angle)];
  });
  model.slab(outline, depth, paint, place);
}

/** The outline of a heart, 32 wide and 29 high, starting at the notch. */
export function heart(points: number): FlatPoint[] {
  return Array.from({ length: points }, (_, point) => {
    const angle = (point / points) * 2 * Math.PI;
    // Angle 0 gives 13 - 5 - 2 - 1 = 5, the notch. Half a turn gives -13 - 5 + 2 - 1 = -17, the
    // tip at the bottom.
    const up = 13 * Math.cos(angle) - 5 * Math.cos(2 * angle) - 2 * Math.cos(3 * angle) - Math.cos(4 * angle);
    return [16 * Math.sin(angle) ** 3, up];
  });
}

/** A golden coin on its edge, with a star on both sides. */
export function coin(model: Model, radius: number, place: Placement): void {
  const thick = radius * 0.3;
  model.at(place, () => {
    model.at({ y: radius }, () => {
      // The cylinder grows from its origin along the tilted axis, so it starts at -thick / 2 to be
      // centred between the two stars.
      model.at({ z: -thick / 2, tilt: Math.PI / 2 }, () =>
        model.cylinder(radius * 0.92, thick, DARK_GOLD, {}, 40),
      );
      for (const z of [-thick / 2, thick / 2]) {
        model.ring(radius * 0.92, radius * 0.09, LIT_GOLD, { z });
        star(model, radius * 0.62, LIT_GOLD, { z }, thick * 0.5);
      }
    });
    model.box([radius * 0.7, radius * 0.14, thick * 1.5], GOLD);
  });
}

/** A cut diamond that stands on its point. `glassOf` selects the glass of each side. Side 0 faces the front. */
export function brilliant(
  model: Model,
  radius: number,
  pane: number,
  glassOf: (side: number) => Material,
  place: Placement,
): void {
  // Half of the 45 degrees between two corners. The middle and table rings are turned by it, so
  // their corners sit between those of the girdle and triangles can join them.
  const half = Math.PI / 8;
  const foot: Point = [0, 0, 0];
  const middle = ringOf(8, radius * 0.56, radius * 0.42, { turn: half });
  const girdle = ringOf(8, radius, radius * 0.86);
  const table = ringOf(8, radius * 0.62, radius * 1.22, { turn: half });
  const tones = [1, 0.45, 1.7, 0.75, 1.3, 0.5, 1.1, 1.9];
  // Faces take four corners, so a triangle repeats one. Only edges that start at corner 0 get a
  // bar: neighbouring facets supply the others, and no edge is drawn twice. A repeated corner is
  // the same array, which `from !== to` detects to skip an edge without length.
  const facet = (face: Face, side: number, tone: number) => {
    // Steps of 3 through eight tones give the same facet a different tone on neighbouring sides.
    // The index goes up to 7 × 3 + 5 = 26, past the end of the list, hence `cycle`.
    glassFace(model, face, [pane, pane], () => shaded(glassOf(side), cycle(tones, side * 3 + tone)));
    for (const [from, to] of [
      [face[0], face[3]],
      [face[0], face[1]],
    ] as const) {
      if (from !== to) model.bar(from, to, radius * 0.016, EDGE, 5);
    }
  };
  model.at(place, () => {
    for (let side = 0; side < 8; side++) {
      const next = (side + 1) % 8;
      const [low, lowNext] = [middle[side], middle[next]] as [Point, Point];
      const [wide, wideNext] = [girdle[side], girdle[next]] as [Point, Point];
      const [high, highNext] = [table[side], table[next]] as [Point, Point];
      facet([foot, foot, lowNext, low], side, 0);
      facet([low, low, wideNext, wide], side, 1);
      facet([low, lowNext, wideNext, wideNext], side, 2);
      facet([wide, wideNext, high, high], side, 3);
      facet([wideNext, wideNext, highNext, high], side, 4);
      const center: Point = between(table[0] as Point, table[4] as Point, 0.5);
      facet([high, highNext, center, center], side, 5);
    }
  });
}
