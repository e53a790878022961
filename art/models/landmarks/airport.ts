/*
 * Provides the building blocks for airport halls: a glazed hall with a wavy roof, and a jet
 * bridge. `drawHall` draws the body and its glass walls, then passes enlarged dimensions to
 * `drawWave`, which samples the roof in narrow strips. That function's local `at` supplies the
 * points for the roof skin, edge, gable glass and skylights, which is why they fit together.
 * `drawJetBridge` is independent of the hall and shares only materials.
 */
import { curtainWall } from '../../kit/facades.ts';
import { tintedGlass } from '../../kit/glass.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';

/** Materials of all airport halls. */

const ROOF = material('#f4f6f6', { pattern: 'seam', size: 2.2, gloss: 0.35 });
export const ORANGE = material('#f0803a', { gloss: 0.2 });

export interface Hall {
  readonly length: number;
  readonly depth: number;
  readonly floors: number;
  /** Heights of the waves of the roof, from left to right. */
  readonly crests: readonly number[];
}

/**
 * Height of one storey. It sets both the body's height and the rows of the glass wall, which keeps
 * them in step.
 */
const FLOOR = 3;

/** A glass hall under a wavy white steel roof. It faces +z. */
export function drawHall(model: Model, { length, depth, floors, crests }: Hall): void {
  const height = floors * FLOOR;
  model.box([length, height, depth], WHITE);
  onWalls(model, [length, depth], (wall) => {
    const panes = { columns: Math.round(wall / 1.9), rows: floors, floor: FLOOR };
    const style = { lit: 0.85, light: WARM_LIGHT, tint: '#3f9cc4', frame: WHITE, every: 2 };
    curtainWall(model, wall, panes, style);
    // A wall shorter than 5 would round to no lamp, so one is the minimum. A wall of 40 gets four,
    // at -15, -5, 5 and 15.
    const lamps = Math.max(1, Math.round(wall / 10));
    for (let lamp = 0; lamp < lamps; lamp++)
      model.light(8, { x: ((lamp + 0.5) / lamps - 0.5) * wall, y: 2.4, z: 2.6 }, '#ffb860', 1.1);
  });
  // The roof is larger than the body, with an overhang of 1.2 at the left and right and 1.5 at the
  // front and back.
  drawWave(model, { length: length + 2.4, depth: depth + 3, height, crests });
}

/** A wavy roof with glass gables. */
function drawWave(
  model: Model,
  { length, depth, height, crests }: Pick<Hall, 'length' | 'depth' | 'crests'> & { height: number },
): void {
  const steps = 10;
  // Point on the wave after `part` steps, ten to a crest. With crests [4, 6], part 15 is the
  // middle of the second wave: the rise is 6 and x is a quarter of the length. The absolute sine
  // brings the roof down to the wall top between waves, so the switch of crest height leaves no
  // jump. The last point would index one past the list, hence the `Math.min`.
  const at = (part: number, z: number, up = 0): Point => {
    const along = part / steps;
    const crest = crests[Math.min(crests.length - 1, Math.floor(along))] ?? 0;
    const rise = Math.abs(Math.sin(along * Math.PI)) * crest;
    return [(along / crests.length - 0.5) * length, height + 0.1 + rise + up, z];
  };
  const reach = depth / 2;
  // An empty `crests` list skips the loop, and the hall then has no roof.
  for (let part = 0; part < steps * crests.length; part++) {
    const next = part + 1;
    model.quad(
      at(part, reach, 0.4),
      at(next, reach, 0.4),
      at(next, -reach, 0.4),
      at(part, -reach, 0.4),
      ROOF,
    );
    // Strips 4 and 5 lie on either side of the highest point, which is step 5. The glass floats at
    // 0.5, a little above the roof skin at 0.4.
    if (part % steps === 4 || part % steps === 5)
      drawSkylights(model, (z) => [at(part, z, 0.5), at(next, z, 0.5)], reach);
    for (const side of [1, -1]) {
      // Seen from behind, left and right are swapped.
      const [left, right] = side > 0 ? [part, next] : [next, part];
      const z = side * reach;
      model.quad(at(left, z), at(right, z), at(right, z, 0.4), at(left, z, 0.4), ORANGE);
      // The glass is set back 1.6 from the roof edge. With the overhang of 1.5 from `drawHall`,
      // that is 0.1 inside the front of the body.
      const inner = z - side * 1.6;
      const pane = tintedGlass(model, { tint: '#5ab0cc', lit: 0.9, light: WARM_LIGHT });
      // Takes only x from the wave and drops the point to the wall top, so each pane fills the
      // space between the wall and the roof's underside.
      const foot = (step: number): Point => [at(step, 0)[0], height, inner];
      model.quad(foot(left), foot(right), at(right, inner), at(left, inner), pane, true);
    }
  }
}

/** Panes along the top of a wave. `across` returns both ends of a line over it. */
function drawSkylights(model: Model, across: (z: number) => [Point, Point], reach: number): void {
  const panes = Math.round(reach / 2.4);
  for (let pane = 0; pane < panes; pane++) {
    // The panes run from 0.8 of the reach towards the back. For a reach of 12 there are five: they
    // start 3.84 apart from 9.6 and are 2.88 long, so a quarter of each step stays roof. A reach
    // below 1.2 gives none.
    const front = reach * (0.8 - (1.6 * pane) / panes);
    const glass = tintedGlass(model, { tint: '#4f9fc4', lit: 0.85, light: WARM_LIGHT });
    const [left, right] = across(front);
    const [farLeft, farRight] = across(front - (1.2 * reach) / panes);
    model.quad(left, right, farRight, farLeft, glass, true);
  }
}

/** A covered passage from the hall to a plane's door. It extends `reach` metres towards +z. */
export function drawJetBridge(model: Model, reach: number, place: Placement): void {
  const tunnel = material('#dfe5ea', { pattern: 'seam', size: 1.1, gloss: 0.2 });
  const windows = material('#2f6d92', { gloss: 0.6, glow: '#ffb44e', strength: 1.6 });
  model.at(place, () => {
    // Boxes are centred on z, so half the reach makes the tunnel run from 0 to `reach`. Its floor
    // at 2.9 rests on the crossbars, which sit on legs 2.6 high and are 0.3 thick.
    model.box([2.1, 2.2, reach], tunnel, { y: 2.9, z: reach / 2 });
    for (const x of [-1.07, 1.07]) model.box([0.06, 0.7, reach - 1.6], windows, { x, y: 3.8, z: reach / 2 });
    model.cushion([3, 2.7, 3], WHITE, { y: 2.7, z: reach }, 0.3);
    model.box([3.1, 0.4, 3.1], ORANGE, { y: 5.2, z: reach });
    for (const z of [reach * 0.45, reach - 0.4]) {
      model.box([2.4, 0.3, 0.5], DARK, { y: 2.6, z });
      for (const x of [-0.8, 0.8]) model.cylinder(0.2, 2.6, STEEL, { x, z }, 8);
    }
    model.light(6, { y: 2, z: reach + 1.5 }, '#ffcf8a', 0.9);
  });
}
