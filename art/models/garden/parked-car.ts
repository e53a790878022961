/*
 * Builds a car from a side outline and a few positions along x, with the front at +x. The body is
 * one slab cut from that outline; roof, windows, wheels and lamps are laid on it with offsets that
 * fit a WIDTH of 1.22. The cabin leans inwards, from 0.53 at the shoulder to 0.43 at the roof, and
 * drawRoof and drawWindows must agree on these numbers.
 */
import { inGarden } from '../../kit/furnish.ts';
import { BLACK, DARK, type Material, material, painted, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';

/** The shape of a car, in metres. */
export interface CarShape {
  /**
   * Half the length along x. The axles follow it, at 62 percent of the way to each end.
   */
  readonly half: number;
  /** The outline from the rear to the front, above the lower edge of the doors. */
  readonly top: readonly FlatPoint[];
  /** Positions along x: the rear window at its bottom and top, the windscreen at its top and bottom. */
  readonly windows: readonly [number, number, number, number];
  /** Heights of the lower edge of the windows, and of the roof. */
  readonly shoulder: number;
  readonly roof: number;
  /** Posts between side windows, from 0 at the rear to 1 at the front. */
  readonly posts: readonly number[];
  /** Gaps around the doors, along x. */
  readonly doors: readonly number[];
}

const FOOT = 0.2;
const WIDTH = 1.22;
const WHEEL = 0.235;
const GLASS = material('#2b4054', { gloss: 0.9, glow: '#33507a', strength: 0.12 });
const SHINE = material('#6f93ab', { gloss: 0.9, glow: '#33507a', strength: 0.12 });
const HEADLIGHT = material('#f6f3e6', { gloss: 0.9 });
const TAIL_LIGHT = material('#c3241c', { gloss: 0.7 });

/** A car for close-ups, with wheel arches, doors and lamps. It is as long as a sofa. */
export function parkedCar(model: Model, body: Material, shape: CarShape, extras?: () => void): void {
  const paint = painted(body);
  const { half, top, doors, shoulder } = shape;
  const axles = [-half * 0.62, half * 0.62];
  inGarden(model, 1.6, () => {
    // One closed loop: the underside goes from rear to front, so the top, listed the same way, has
    // to be reversed to come back.
    model.slab([...underside(half, axles), ...top.toReversed()], WIDTH, paint, {}, 0.055);
    drawRoof(model, paint, shape);
    for (const side of [-1, 1]) {
      for (const x of doors)
        model.box([0.014, shoulder - FOOT - 0.16, 0.01], DARK, { x, y: FOOT + 0.1, z: side * 0.611 });
      // Handles sit 0.12 to the rear of their gap. The first gap gets none, so three gaps make two
      // doors with a handle each.
      for (const x of doors.slice(1))
        model.box([0.11, 0.025, 0.02], STEEL, { x: x - 0.12, y: shoulder - 0.1, z: side * 0.62 });
      for (const x of axles) drawWheel(model, x, side);
    }
    drawWindows(model, shape);
    const [tail, nose] = [top[0], top.at(-1)] as [FlatPoint, FlatPoint];
    drawEnd(model, nose, HEADLIGHT);
    // drawEnd builds towards +x. The rear is drawn that way too and swung half round, hence the
    // changed sign: a tail at -1 goes in as 1 and lands on -1.
    model.at({ turn: Math.PI }, () => drawEnd(model, [-tail[0], tail[1]], TAIL_LIGHT));
    // Runs inside the garden placement, so a caller's additions use the same coordinates as the
    // car.
    extras?.();
  });
}

/** From the rear to the front, around both wheels. */
function underside(half: number, axles: readonly number[]): FlatPoint[] {
  const arches = axles.flatMap((x) =>
    Array.from({ length: 9 }, (_, step): FlatPoint => {
      // From π down to 0, so each arch runs from its rear edge over the wheel to its front edge,
      // in the order the outline needs. Eight steps need nine points.
      const angle = Math.PI - (step / 8) * Math.PI;
      return [x + 0.29 * Math.cos(angle), FOOT + 0.02 + 0.27 * Math.sin(angle)];
    }),
  );
  return [[-half, FOOT + 0.06], [-half + 0.05, FOOT], ...arches, [half - 0.05, FOOT], [half, FOOT + 0.06]];
}

function drawWheel(model: Model, x: number, side: number): void {
  model.cylinder(
    0.27,
    WIDTH - 0.2,
    BLACK,
    { x, y: WHEEL + 0.02, z: -(WIDTH - 0.2) / 2, tilt: Math.PI / 2 },
    20,
  );
  // The tilt takes the sign of the side, so local +y points outwards on both sides, and the rim
  // and spokes land on the visible face.
  model.at({ x, y: WHEEL, z: side * 0.53, tilt: (side * Math.PI) / 2 }, () => {
    model.cylinder(WHEEL, 0.1, BLACK, { y: -0.03 }, 24);
    model.cylinder(0.15, 0.012, STEEL, { y: 0.065 }, 20);
    for (let spoke = 0; spoke < 5; spoke++) {
      const angle = (spoke / 5) * 2 * Math.PI;
      model.box([0.05, 0.012, 0.07], DARK, {
        x: 0.095 * Math.cos(angle),
        y: 0.07,
        z: 0.095 * Math.sin(angle),
        turn: -angle,
      });
    }
  });
}

function drawRoof(model: Model, paint: Material, { windows, roof, shoulder }: CarShape): void {
  const [, rearTop, frontTop] = windows;
  model.cushion(
    [frontTop - rearTop + 0.12, 0.08, 0.92],
    paint,
    { x: (rearTop + frontTop) / 2, y: roof - 0.07 },
    0.035,
  );
  for (const side of [-1, 1]) {
    for (const [foot, top] of [
      [windows[0], rearTop],
      [windows[3], frontTop],
    ] as const)
      model.bar([foot, shoulder - 0.02, side * 0.53], [top, roof - 0.04, side * 0.43], 0.032, paint, 6);
  }
}

function drawWindows(model: Model, { windows, posts, shoulder, roof }: CarShape): void {
  const [rear, rearTop, frontTop, front] = windows;
  const foot = (x: number, z: number, out = 0): Point => [x, shoulder - 0.02, z * (0.53 + out)];
  const top = (x: number, z: number, out = 0): Point => [x, roof - 0.03, z * (0.43 + out)];
  // Walks the lower and upper edges by the same share, so posts and shine lean with the window:
  // part 0 is its rear edge, 1 its front.
  const at = (part: number, z: number, out: number): [Point, Point] => [
    foot(rear + (front - rear) * part, z, out),
    top(rearTop + (frontTop - rearTop) * part, z, out),
  ];
  for (const side of [-1, 1]) {
    const pane = (from: number, to: number, out: number, paint: Material) => {
      const [[a, d], [b, c]] = [at(from, side, out), at(to, side, out)];
      // Mirroring reverses the order of the corners, so the other side swaps them to keep its face
      // outwards.
      if (side > 0) model.quad(a, b, c, d, paint);
      else model.quad(b, a, d, c, paint);
    };
    // Glass, shine and posts stand out by 0, 0.004 and 0.012, so that they do not flicker against
    // each other.
    pane(0, 1, 0, GLASS);
    for (const from of [0.22, 0.66]) pane(from, from + 0.1, 0.004, SHINE);
    for (const post of posts) pane(post - 0.025, post + 0.025, 0.012, DARK);
  }
  model.quad(foot(front, 1), foot(front, -1), top(frontTop, -1), top(frontTop, 1), GLASS);
  model.quad(foot(rear, -1), foot(rear, 1), top(rearTop, 1), top(rearTop, -1), GLASS);
  for (const z of [-1, 1])
    model.cushion(
      [0.07, 0.09, 0.12],
      shaded(DARK, 1.2),
      { x: front - 0.16, y: shoulder + 0.02, z: z * 0.63 },
      0.03,
    );
}

function drawEnd(model: Model, [half, height]: FlatPoint, lamp: Material): void {
  model.cushion([0.08, 0.11, 1.14], DARK, { x: half - 0.005, y: FOOT + 0.03 }, 0.03);
  // The bumper's face is at half + 0.035 and the plate's at half + 0.042, so the plate shows.
  model.box([0.01, 0.08, 0.28], WHITE, { x: half + 0.037, y: FOOT + 0.045 });
  for (const z of [-0.42, 0.42])
    model.cushion([0.06, 0.1, 0.22], lamp, { x: half - 0.01, y: height - 0.1, z }, 0.03);
}
