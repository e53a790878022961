/*
 * Fills a paved yard with tanks, columns, a laboratory and pipes. The helpers draw around their
 * own origin and the default export places them, apart from `drawPipes`, which uses yard
 * coordinates and must be adjusted by hand when a column or sphere moves. Round arrangements all
 * work the same way: a counter is turned into an angle, and cosine and sine give x and z.
 */
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { tube } from '../../kit/tube.ts';
import { door, onWalls, wallWindow } from '../../kit/walls.ts';

const TANK = material('#eef1ee', { gloss: 0.4 });
const GREEN = material('#5fc04a', { gloss: 0.5, glow: '#7aff5a', strength: 0.9 });
const YELLOW = material('#f4b92b');
const PIPES = [material('#e2702e'), material('#3f8fb0'), STEEL];
const LAMP = material('#fff0c8', { glow: '#ffd07a', strength: 3 });

/** Round tanks and tall columns with lamps, connected by pipes. */
export default function chemicalPlant(model: Model): void {
  paving(model, [15.6, 15.6], material('#a4a59c', { pattern: 'rough' }));
  for (const [x, height, radius] of [
    [-5.6, 17, 1.15],
    [-2.4, 14, 0.95],
    [0.4, 11.4, 1.2],
  ] as const)
    drawColumn(model, height, radius, { x, z: -5.4 });
  drawSphere(model, { x: 5, z: -4.6 });
  drawSphere(model, { x: 5, z: 1.4, scale: 0.85 });
  model.at({ x: -4.4, y: 0.16, z: 3.4 }, () => drawLaboratory(model));
  drawVat(model, { x: 0.9, y: 0.16, z: 4.6 });
  drawPipes(model);
  drawFlare(model, { x: -7, z: -1.6 });
  // Eight posts one unit apart along the right edge, from z 7 to 0, alternating between the two
  // colours.
  for (let post = 0; post < 8; post++)
    model.box([0.2, 1, 0.2], cycle([YELLOW, DARK], post), { x: 7.3, z: 7 - post });
  streetLamp(model, { x: 4.4, z: 6.8 });
}

function drawColumn(model: Model, height: number, radius: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder(radius + 0.4, 0.8, DARK, {}, 20);
    model.cylinder(radius, height, TANK, { y: 0.6 }, 22);
    model.ball(radius, TANK, { y: height + 0.6, scale: [1, 0.6, 1] }, 2);
    // A platform every 3 units while y stays below the height: the 11.4 column gets three, at 3.2,
    // 6.2 and 9.2, and the 17 column five.
    for (let y = 3.2; y < height; y += 3) {
      model.cylinder(radius + 0.75, 0.16, YELLOW, { y }, 20);
      for (let post = 0; post < 10; post++) {
        const angle = (post / 10) * 2 * Math.PI;
        const at = { x: (radius + 0.7) * Math.cos(angle), y, z: (radius + 0.7) * Math.sin(angle) };
        model.box([0.08, 0.8, 0.08], YELLOW, at);
        // Picks posts 1, 4 and 7, so a platform carries three lamps.
        if (post % 3 === 1) model.ball(0.17, LAMP, { ...at, y: y + 0.95 }, 1);
      }
      // A ring stands upright by default; the quarter tilt lays it flat as a handrail on top of
      // the 0.8 posts.
      model.at({ y: y + 0.8, tilt: Math.PI / 2 }, () => model.ring(radius + 0.7, 0.05, YELLOW));
    }
    for (const y of [3, 8]) model.light(8, { y, z: radius + 2.2 }, '#ffc070', 1.1);
    model.light(8, { y: 4, z: -radius - 2.2 }, '#ffc070', 1.2);
    model.cylinder(0.16, 1.6, STEEL, { y: height + 1 }, 8);
    // The mast runs from `height` + 1 for 1.6, so the red lamp sits exactly on its tip.
    model.ball(0.2, material('#ff5a40', { glow: '#ff4030', strength: 3 }), { y: height + 2.6 }, 1);
  });
}

function drawSphere(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let leg = 0; leg < 8; leg++) {
      const angle = (leg / 8) * 2 * Math.PI;
      // At 2 from the centre the sphere's surface is at 3.6 - 1.5 = 2.1. Legs 3 high therefore end
      // inside it, and their tops stay hidden.
      model.cylinder(0.16, 3, STEEL, { x: 2 * Math.cos(angle), z: 2 * Math.sin(angle) }, 6);
    }
    model.ball(2.5, TANK, { y: 3.6 }, 4);
    model.at({ y: 3.6, tilt: Math.PI / 2 }, () => model.ring(2.5, 0.14, GREEN));
    model.cylinder(0.9, 0.3, YELLOW, { y: 6 }, 14);
    model.ball(0.2, LAMP, { y: 6.6 }, 1);
    model.light(6, { y: 1.6, z: 2.8 }, '#ffc070', 1.1);
  });
}

function drawLaboratory(model: Model): void {
  const [width, depth, height] = [5.6, 6, 4.6];
  model.box([width, height, depth], WHITE);
  onWalls(model, [width, depth], (length, side) => {
    for (const x of [-length / 4, length / 4])
      wallWindow(model, [1.8, 1.2], { x, y: 2.8 }, { lit: 1, frame: shaded(GREEN, 0.6) });
    if (side === 0) door(model, [1.2, 2.1], YELLOW, { x: 1 });
    model.box([length, 0.4, 0.12], YELLOW, { y: 0.2 });
    model.light(6, { y: 2, z: 2 }, '#ffb860', 1.1);
  });
  flatRoof(model, [width + 0.3, depth + 0.3], height, YELLOW, { height: 0.5 });
  model.at({ y: height + 0.2, scale: 1.25 }, () => {
    // The points are radius and height, spun around the vertical axis into a flask with a wide
    // base and a narrow neck.
    model.revolve(
      [
        [0.01, 0],
        [1.6, 0],
        [1.7, 0.3],
        [0.5, 2],
        [0.5, 3.1],
        [0.7, 3.2],
      ],
      material('#d8f4f0', { gloss: 0.9, glow: '#a8ffd0', strength: 0.4 }),
      {},
      28,
    );
    // The liquid follows the glass but is slightly wider, 1.05 against about 1.03 at its top, so
    // the green shows on the outside.
    model.cylinder([1.72, 1.05], 1, GREEN, { y: 0.25 }, 28);
    for (const [x, y, z] of [
      [0.2, 3.7, 0],
      [-0.3, 4.3, 0.2],
    ] as const)
      model.ball(0.3, GREEN, { x, y, z }, 1);
  });
}

function drawVat(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(1.9, 1.9, shaded(STEEL, 0.9), {}, 28);
    model.cylinder(2.05, 0.24, YELLOW, { y: 1.8 }, 28);
    // The vat is a solid cylinder, so the liquid is a disc on top. It ends at 2.08, just above the
    // rim's 2.04; any lower than the rim and it would disappear.
    model.cylinder(1.75, 0.1, GREEN, { y: 1.98 }, 28);
    for (let bubble = 0; bubble < 12; bubble++) {
      // The square root spreads the bubbles evenly over the area instead of crowding the centre,
      // and the fixed turn of 2.4 keeps them from lining up. Bubble 0 is in the middle; bubble 3
      // is at 1.5 * 0.5 = 0.75.
      const [angle, reach] = [bubble * 2.4, 1.5 * Math.sqrt(bubble / 12)];
      const at = { x: reach * Math.cos(angle), y: 2.1, z: reach * Math.sin(angle) };
      model.ball(0.18 + 0.16 * model.random(), GREEN, at, 1);
    }
    model.light(6, { y: 3.2 }, '#8aff6a', 0.8);
  });
}

function drawPipes(model: Model): void {
  for (let pipe = 0; pipe < 3; pipe++) {
    // Each pipe runs 0.75 higher and 0.5 further back than the one before, so the three stay apart
    // until they meet at the shared last point.
    const [y, z] = [2.4 + pipe * 0.75, -2.4 - pipe * 0.5];
    tube(
      model,
      [
        [-6 + pipe * 3, 1, -4.4],
        [-6 + pipe * 3, y, z],
        [1.6, y, z],
        [4, y, z + 1],
        [4.4, 1.6, -0.6],
      ],
      0.26,
      PIPES[pipe] ?? STEEL,
    );
  }
  for (const x of [-2, 2]) for (const z of [-3.8, -2]) model.box([0.2, 3.6, 0.2], DARK, { x, z });
}

function drawFlare(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.34, 0.2], 11, STEEL, {}, 10);
    model.cylinder(0.36, 0.6, DARK, { y: 11 }, 10);
    // The yellow cone is narrower but taller than the orange one, 2.5 against 1.9, so its tip
    // rises out of the flame.
    for (const [radius, height, color] of [
      [0.5, 1.9, '#ff7a26'],
      [0.3, 2.5, '#ffd05a'],
    ] as const)
      model.cylinder([radius, 0.02], height, material(color, { glow: color, strength: 2.6 }), { y: 11.5 }, 9);
  });
}
