/*
 * Draws a car from a side outline stretched over its width, a cabin of sloping panes, four wheels
 * and lamps. `car` fills in the defaults, derives the heights and hands the helpers their
 * measures. The ground is y = 0, and z = 0 is the middle of the car. `drawCabin` works in a raised
 * frame whose floor is just above the body.
 */
import { BLACK, DARK, type Material, material, STEEL } from './material.ts';
import type { FlatPoint, Model, Point } from './model.ts';
import { headlights, tailLights } from './vehicle.ts';

const GLASS = material('#26394d', { gloss: 0.9, glow: '#33507a', strength: 0.12 });

export interface CarBody {
  readonly length?: number;
  readonly width?: number;
  /** Heights of the body below the windows, and of the windows. */
  readonly body?: number;
  readonly cabin?: number;
  /** Positions along x: the rear window at its bottom and top, the windscreen at its top and bottom. */
  readonly windows?: readonly [number, number, number, number];
  /** Positions of the posts between side windows, from 0 at the rear to 1 at the front. */
  readonly posts?: readonly number[];
}

const GROUND_CLEARANCE = 0.34;

/** A car in real metres that faces +x. Returns the height of its roof. */
export function car(model: Model, paint: Material, shape: CarBody = {}): number {
  const { length = 4.5, width = 2, body = 0.62, cabin = 0.72 } = shape;
  const { windows = [-1.55, -1, 0.55, 1.25], posts = [0.5] } = shape;
  const [nose, bottom] = [length / 2, GROUND_CLEARANCE];
  const shoulder = bottom + body;
  // Goes round from the lower rear over the top to the lower front. The foot of the windscreen is
  // one of the corners, so `windows[3]` has to stay between -nose + 0.5 and nose - 0.35, or the
  // outline doubles back.
  const side: FlatPoint[] = [
    [-nose, bottom + 0.05],
    [-nose + 0.1, bottom + body * 0.95],
    [-nose + 0.5, shoulder + 0.06],
    [windows[3], shoulder + 0.04],
    [nose - 0.35, bottom + body * 0.84],
    [nose, bottom + body * 0.55],
    [nose, bottom + 0.05],
  ];
  model.slab(side, width, paint, {}, 0.13);
  model.at({ y: shoulder + 0.02 }, () => drawCabin(model, paint, [width * 0.9, cabin], windows, posts));
  drawWheels(model, length * 0.3, width);
  headlights(model, nose, bottom + body * 0.46, width - 0.72);
  tailLights(model, -nose, bottom + body * 0.6, width - 0.5);
  for (const x of [-nose, nose]) model.box([0.08, 0.16, width * 0.7], DARK, { x, y: bottom + 0.12 });
  for (const z of [-1, 1]) {
    model.box([0.2, 0.14, 0.2], paint, {
      x: windows[3] - 0.15,
      y: shoulder + 0.1,
      z: z * (width / 2 + 0.02),
    });
  }
  return shoulder + cabin + 0.08;
}

/** Sloping windows, side posts and the roof. */
function drawCabin(
  model: Model,
  paint: Material,
  [width, height]: FlatPoint,
  [rear, rearTop, frontTop, front]: readonly [number, number, number, number],
  posts: readonly number[],
): void {
  const [wide, narrow] = [width / 2, width / 2 - 0.2];
  // `out` moves a point sideways, so the posts lie 0.02 outside the glass and don't flicker in the
  // same plane.
  const foot = (x: number, side: number, out = 0): Point => [x, 0, side * (wide + out)];
  const top = (x: number, side: number, out = 0): Point => [x, height, side * (narrow + out)];
  for (const side of [-1, 1]) {
    model.quad(foot(rear, side), foot(front, side), top(frontTop, side), top(rearTop, side), GLASS);
    for (const post of posts) {
      // A post follows the slope of both window ends. With the default windows, 0.5 gives x =
      // -0.15 at the bottom and -0.225 at the top.
      const low = rear + (front - rear) * post;
      const high = rearTop + (frontTop - rearTop) * post;
      const [a, b] = [foot(low - 0.08, side, 0.02), foot(low + 0.08, side, 0.02)];
      model.quad(a, b, top(high + 0.08, side, 0.02), top(high - 0.08, side, 0.02), paint);
    }
  }
  model.quad(foot(front, 1), foot(front, -1), top(frontTop, -1), top(frontTop, 1), GLASS);
  model.quad(foot(rear, -1), foot(rear, 1), top(rearTop, 1), top(rearTop, -1), GLASS);
  const roof = [frontTop - rearTop + 0.16, 0.15, 2 * narrow + 0.1] as const;
  model.cushion(roof, paint, { x: (rearTop + frontTop) / 2, y: height - 0.04 }, 0.06);
}

/**
 * `apart` is half the distance between the axles: 1.35 for a length of 4.5. The tilt lays the
 * cylinders along z, and starting at minus half their height centres them. The hub is 0.04 longer
 * than the tyre, so it shows on both faces. The centre is as high as the radius, which puts the
 * tyre on the ground.
 */
function drawWheels(model: Model, apart: number, width: number): void {
  for (const x of [-apart, apart]) {
    for (const side of [-1, 1]) {
      model.at({ x, y: 0.4, z: side * (width / 2 - 0.04), tilt: Math.PI / 2 }, () => {
        model.cylinder(0.4, 0.26, BLACK, { y: -0.13 });
        model.cylinder(0.22, 0.3, STEEL, { y: -0.15 }, 10);
      });
    }
  }
}
