/*
 * Builds one picture of the tornado ride. One angle drives all the motion: it goes to the arms, to
 * the groups of cars at their ends and to the ribbons of wind, while the rings of the storm and
 * the house stay still. The angle covers a third of a turn for a full share, which is enough
 * because the arms and the ribbons both come in threes. The rings and the ribbons take their
 * middle and radius from the same two functions, so the ribbons follow the bends of the storm.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rider,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

const LIME_LIGHT = '#b4ff2a';
const LIME = litPaint('#9fd62f', 1.2);
const STORM = ['#8fa3b4', '#d5e0e6'].map((color) => material(color, { glow: '#86c832', strength: 0.7 }));
const CARS = ['#ff6a3a', '#ffd03a', '#3aa0ff'].map((color) => litPaint(color, 0.9));
const [ARMS, TOP] = [3, 27];

/** Cars that spin in groups of three around a tornado with a house on top. */
export default function twister(model: Model, view: View): void {
  // At the end of the share, each arm has reached the place where the next one started, so the
  // motion can repeat without a jump.
  const turn = (progressOf(view) * 2 * Math.PI) / ARMS;
  rideGround(model, [30.6, 30.6], material('#c8cfae', { pattern: 'slab', size: 2 }), 13);
  roundRailing(model, 14.4, WHITE);
  ticketBooth(model, '#7fb522', { x: 12.5, z: 12.5, scale: 0.95 });
  model.cylinder([12.8, 12.2], 1, LIME, { y: 0.4 }, 36);
  model.cylinder(11.8, 0.1, material('#6d7a84', { gloss: 0.3 }), { y: 1.4 }, 36);
  runningLights(model, ringOf(32, 12.5, 1.3), LIME_LIGHT, view, 0.42);
  drawStorm(model, turn, view);
  for (let arm = 0; arm < ARMS; arm++)
    model.at({ y: 1.6, turn: turn + (arm / ARMS) * 2 * Math.PI }, () => {
      model.bar([0, 1.6, 0], [0, 1.2, 7.8], 0.8, LIME);
      // The factor must match the number of arms: -3 times a third of a turn is one whole turn
      // back, so the coloured cars also end where they began. A car reaches about 7.8 + 4.8 = 12.6
      // from the middle, inside the railing at 14.4.
      model.at({ z: 7.8, turn: -3 * turn }, () => drawCrown(model));
    });
  floodlights(model, 10.5, '#d0ff7a');
}

function drawCrown(model: Model): void {
  model.cylinder([1.5, 1], 2, GILT, {}, 12);
  for (let car = 0; car < 3; car++)
    model.at({ turn: (car / 3) * 2 * Math.PI }, () => {
      model.bar([0, 1, 0], [0, 1, 2.4], 0.4, WHITE, 6);
      model.at({ y: 0.6, z: 3.4 }, () => {
        model.cushion([3.4, 1.5, 2.8], cycle(CARS, car), {}, 0.7);
        model.cushion([3.2, 2.2, 0.9], cycle(CARS, car), { y: 0.6, z: -1.2 }, 0.4);
        rider(model, car, { y: 1, turn: -Math.PI / 2 }, true);
      });
    });
}

function drawStorm(model: Model, turn: number, view: View): void {
  const rings = 11;
  // The sideways sway grows with the height, from 0 at the foot to 1.5 at the top, while y runs
  // from 3 to `TOP`.
  const middle = (part: number): Point => [
    1.5 * Math.sin(part * 5) * part,
    3 + part * (TOP - 3),
    1.5 * Math.cos(part * 5) * part,
  ];
  // The funnel opens slowly at first: the radius is 1.3 at the foot, about 3.35 halfway and 7.1 at
  // the top.
  const radius = (part: number) => 1.3 + 5.8 * part ** 1.5;
  for (let ring = 0; ring < rings; ring++) {
    const part = ring / (rings - 1);
    const [x, y, z] = middle(part);
    model.ring(radius(part), 1 + 0.45 * part, cycle(STORM, ring), { x, y, z, tilt: Math.PI / 2 });
  }
  for (const start of [0, 1, 2]) {
    const wind = Array.from({ length: 16 }, (_, step): Point => {
      // There are 16 points, so dividing by 15 makes the last one reach the top exactly.
      const part = step / 15;
      const [x, y, z] = middle(part);
      const angle = turn + (start / 3) * 2 * Math.PI + part * 7;
      // The added distance stays just above the rings' thickness of 1 + 0.45 * part. With less,
      // the ribbons would sink into the storm.
      const out = radius(part) + 1.1 + 0.4 * part;
      return [x + out * Math.sin(angle), y, z + out * Math.cos(angle)];
    });
    tube(model, wind, 0.34, LIME);
    runningLights(
      model,
      wind.filter((_, step) => step % 2 === 0),
      LIME_LIGHT,
      view,
      0.48,
    );
  }
  drawHouse(model);
}

function drawHouse(model: Model): void {
  model.at({ x: 1.6, y: TOP + 1, z: 1.6, turn: 0.5, roll: 0.25, scale: 1.15 }, () => {
    model.box([4, 3, 3.4], material('#f4e2bd', { pattern: 'siding', size: 0.6 }));
    // Four sides make a pyramid, and the eighth of a turn sets its edges parallel to the walls.
    // Its half width is about 2.55, so it juts out beyond them.
    model.cylinder([3.6, 0.1], 2.6, litPaint('#d8402f', 0.7), { y: 3, turn: Math.PI / 4 }, 4);
    for (const x of [-1, 1])
      model.box([0.9, 1.2, 0.2], material('#ffe2a0', { glow: '#ffb040', strength: 2.4 }), {
        x,
        y: 1,
        z: 1.7,
      });
    model.box([0.2, 1.2, 1], material('#ffe2a0', { glow: '#ffb040', strength: 2.4 }), { x: 2, y: 1 });
  });
}
