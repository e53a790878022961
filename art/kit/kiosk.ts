/*
 * Assembles three kinds of stall from boxes, cylinders and striped cloth, with glowing surfaces
 * for the lit inside. Heights are fixed numbers that build on each other from the ground up, so
 * changing one usually means changing those above it. Each stall ends by moving the frame to the
 * top of its roof, where `showSign` adds bulbs and lamps and calls the caller's `drawSign`.
 * `kiosk` takes a placement; the other two draw at the current origin, so a caller moves them with
 * `model.at`.
 */
import { ringOf } from './glass.ts';
import { cycle } from './lists.ts';
import { DARK, type Material, material, shaded, WHITE, WOOD } from './material.ts';
import type { Model, Placement } from './model.ts';
import { awning, onWalls } from './walls.ts';

/** Small stalls. The sign on the roof shows what they sell. */

const SIZE = [7, 6] as const;
const HEIGHT = 4.4;
const LIT_INSIDE = material('#ffe2ae', { glow: '#ffbe62', strength: 2 });
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });

export function kiosk(
  model: Model,
  wall: Material,
  stripes: string,
  drawSign: () => void,
  place: Placement = {},
): void {
  model.at(place, () => {
    model.box([SIZE[0] + 0.4, 0.4, SIZE[1] + 0.4], WHITE);
    model.box([SIZE[0], HEIGHT, SIZE[1]], wall, { y: 0.2 });
    onWalls(model, SIZE, (length) => {
      // The stall is a solid box, so its opening is a glowing panel on the wall's surface.
      model.box([length - 1.4, 1.8, 0.1], LIT_INSIDE, { y: 1.9, z: 0.02 });
      model.box([length - 1, 0.25, 0.8], WHITE, { y: 1.7, z: 0.35 });
      awning(model, [length + 0.2, 1.7], stripes, { y: HEIGHT + 0.1 }, { drop: 0.7, stripe: 0.8 });
      model.light(6, { y: 2.4, z: 2 }, '#ffb85a', 1.1);
    });
    model.box([SIZE[0] + 0.3, 0.4, SIZE[1] + 0.3], WHITE, { y: HEIGHT + 0.1 });
    // The roof slab starts at 4.5 and is 0.4 thick, so the sign stands on it at 4.9.
    model.at({ y: HEIGHT + 0.5 }, () => showSign(model, 3.9, drawSign));
  });
}

export function roundKiosk(model: Model, paint: Material, stripes: string, drawSign: () => void): void {
  // An even number of wedges keeps the two cloths alternating where the circle closes.
  const [wedges, cloths] = [20, [material(stripes), WHITE]];
  model.cylinder(4, 0.4, WHITE, {}, 32);
  model.cylinder(3.6, 1.7, paint, { y: 0.2 }, 32);
  model.cylinder(4, 0.25, WHITE, { y: 1.8 }, 32);
  model.cylinder(3.1, 3.2, LIT_INSIDE, { y: 2 }, 24);
  for (const [x, , z] of ringOf(8, 3.5, 0)) model.cylinder(0.14, 3.2, WHITE, { x, y: 2, z }, 6);
  const [low, high] = [ringOf(wedges, 4.9, 4.6), ringOf(wedges, 3, 5.8)];
  for (const [wedge, a] of low.entries()) {
    // `cycle` joins the last wedge to the first. The corners a, b, c, d run anticlockwise seen
    // from outside, as `quad` expects.
    const [b, c, d] = [cycle(low, wedge + 1), cycle(high, wedge + 1), cycle(high, wedge)];
    const cloth = cycle(cloths, wedge);
    model.quad(a, b, c, d, cloth);
    model.quad([a[0], 4.1, a[2]], [b[0], 4.1, b[2]], b, a, shaded(cloth, 0.9));
  }
  for (const [x, y, z] of ringOf(4, 4.6, 2.4, { turn: Math.PI / 4 }))
    model.light(6, { x, y, z }, '#ffb85a', 1.1);
  // Closes the hole of radius 3 that the cloth leaves in the middle. Its top at 6.1 carries the
  // sign.
  model.cylinder(3.1, 0.7, paint, { y: 5.4 }, 32);
  model.at({ y: 6.1 }, () => showSign(model, 3.1, drawSign));
}

export function cartKiosk(model: Model, paint: Material, stripes: string, drawSign: () => void): void {
  const size = [7, 4.4] as const;
  model.box([size[0], 2, size[1]], paint, { y: 1 });
  model.box([size[0] + 0.6, 0.25, size[1] + 0.6], WHITE, { y: 3 });
  model.box([size[0] - 1.2, 2, size[1] - 1.2], LIT_INSIDE, { y: 3.2 });
  // The rim's 1.25 plus its thickness of 0.16 about equals the hub's height, so the wheels touch
  // the ground.
  for (const x of [-2.1, 2.1]) drawWheel(model, { x, y: 1.4, z: size[1] / 2 + 0.3 });
  for (const z of [-1.2, 1.2]) model.bar([size[0] / 2, 2.2, z], [size[0] / 2 + 2, 2.6, z], 0.14, WOOD, 6);
  model.bar([size[0] / 2 + 2, 2.6, -1.4], [size[0] / 2 + 2, 2.6, 1.4], 0.17, WOOD, 6);
  onWalls(model, size, (length) => {
    for (const x of [-length / 2, length / 2]) model.box([0.24, 2.6, 0.24], WHITE, { x, y: 3, z: -0.12 });
    awning(model, [length + 0.2, 1.3], stripes, { y: 5.6 }, { drop: 0.6, stripe: 0.7 });
    model.light(6, { y: 3, z: 2 }, '#ffb85a', 1.1);
  });
  model.box([size[0] + 0.3, 0.4, size[1] + 0.3], WHITE, { y: 5.5 });
  model.at({ y: 5.9 }, () => showSign(model, 3.4, drawSign));
}

function drawWheel(model: Model, place: Placement): void {
  model.at(place, () => {
    model.ring(1.25, 0.16, DARK);
    model.ball(0.3, WHITE, { z: 0.1 }, 1);
    // Each bar runs through the hub, so three of them about 60° apart make six spokes.
    for (const roll of [0, 1.05, 2.1]) {
      const [x, y] = [1.2 * Math.cos(roll), 1.2 * Math.sin(roll)];
      model.bar([-x, -y, 0], [x, y, 0], 0.1, WHITE, 5);
    }
  });
}

/** Surrounds the sign with bulbs, and lights it towards both streets. */
function showSign(model: Model, reach: number, drawSign: () => void): void {
  // Twelve bulbs form a square with its corners on the x and z axes. A reach of 3.9 puts the first
  // at [0, 0.3, 3.9] and the next at [1.3, 0.3, 2.6].
  for (const [x, y, z] of ringOf(4, reach, 0.3, { columns: 3 })) model.ball(0.26, BULB, { x, y, z }, 1);
  for (const [x, z] of [
    [4, 4],
    [5, -1],
    [-1, 5],
  ] as const)
    model.light(9, { x, y: 3.4, z }, '#ffd9a0', 1.5);
  drawSign();
}
