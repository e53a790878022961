/*
 * Builds the hospital from two block wings that meet in an L, with an entrance canopy in the angle
 * between them. drawWing() returns the roof height, so each wing has to be drawn before the sign,
 * helipad, air conditioner or garden that stands on it. Those pieces are placed inside the wing's
 * own frame and move with it. An ambulance, trees, a bench and a lamp fill the rest of the square.
 */
import { block } from '../../kit/block.ts';
import { flowerBed, hedge } from '../../kit/garden.ts';
import { material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { airConditioner } from '../../kit/rooftop.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { parked } from '../../kit/vehicle.ts';
import { door, wallWindow } from '../../kit/walls.ts';
import ambulance from '../vehicles/car-ambulance.ts';

const WALL = material('#f3f5f4');
const MINT = material('#5cb8ae', { glow: '#5cd0c0', strength: 0.15 });
const RED = material('#e23c3c', { glow: '#ff5040', strength: 0.9 });
const BRIGHT = material('#ffffff', { glow: '#fff0d8', strength: 1.3 });

/** Two white wings, a red sign with a cross, and a helicopter on the roof. */
export default function hospital(model: Model): void {
  paving(model, [15.6, 15.6], material('#d5d4cd', { pattern: 'slab', size: 1.2 }));
  model.at({ x: -1.2, y: 0.16, z: -4 }, () => {
    const roof = drawWing(model, [12, 6.6], 4);
    drawSign(model, { x: -3.9, y: roof, z: 1.6 });
    model.at({ x: 2.2, y: roof }, () => drawHelipad(model));
  });
  // This wing's back edge is at 2.6 - 3.4 = -0.8 and the other wing's front at -4 + 3.3 = -0.7, so
  // they overlap by 0.1 and the join stays closed.
  model.at({ x: -3.8, y: 0.16, z: 2.6 }, () => {
    const roof = drawWing(model, [6.6, 6.8], 2);
    airConditioner(model, { x: 1, y: roof, z: -1.6 });
    drawRoofGarden(model, { y: roof });
  });
  // The canopy's door sits at 1.2 - 1.85 = -0.65, just ahead of the rear wing's front wall at
  // -0.7. Shift that wing and this must follow.
  model.at({ x: 2.4, y: 0.16, z: 1.2 }, () => drawCanopy(model));
  parked(model, ambulance, { x: 4, y: 0.16, z: 5.4, scale: 0.8 });
  roundTree(model, { x: 6.5, z: -3, scale: 0.55 });
  hedge(model, [7, -7], [7, -5], 0.8, 0.8);
  flowerBed(model, [4.6, 0.9], { x: -4, y: 0.1, z: 7 }, 24);
  bench(model, { x: 0.8, y: 0.16, z: 6.8 });
  streetLamp(model, { x: 7, z: 1.6 });
}

function drawWing(model: Model, size: readonly [number, number], floors: number): number {
  return block(model, {
    size,
    wall: WALL,
    trim: MINT,
    floors,
    floor: 2.7,
    ground: 3,
    window: [1.5, 1.4],
    apart: 2.1,
    style: { frame: WHITE, bars: 1, lit: 0.85 },
    drawGround: (length) => {
      model.box([length, 0.5, 0.14], MINT);
      model.light(7, { y: 2, z: 2 }, '#ffc880', 1);
      // Dividing the length spreads the windows to suit either wing: 12 gives 3.53 and 6.6 gives
      // 1.94, whose outer edge at 2.69 is still inside the corner at 3.3.
      for (const x of [-length / 3.4, 0, length / 3.4])
        wallWindow(model, [1.5, 1.5], { x, y: 0.9 }, { lit: 1, frame: WHITE });
    },
  });
}

function drawSign(model: Model, place: Placement): void {
  const [size, arm] = [3.3, 0.85];
  model.at(place, () => {
    model.box([size * 0.5, 0.8, size * 0.5], STEEL);
    model.cushion([size, size, size], RED, { y: 0.8 }, 0.2);
    for (let side = 0; side < 4; side++) {
      // The frame moves to the middle of the cube, 0.8 + 1.65 = 2.45 up, and turns a quarter for
      // each face.
      model.at({ y: 0.8 + size / 2, turn: (side * Math.PI) / 2 }, () => {
        // Two crossed boxes make the cross. Each is lowered by half its own height because boxes
        // grow upwards from their y, and half its depth is buried in the cube.
        for (const [width, height] of [
          [arm, 2.5],
          [2.5, arm],
        ] as const)
          model.box([width, height, 0.16], BRIGHT, { y: -height / 2, z: size / 2 });
      });
    }
  });
}

function drawHelipad(model: Model): void {
  model.cylinder(2.9, 0.5, material('#6e7480'), {}, 36);
  model.cylinder(2.5, 0.05, WHITE, { y: 0.5 }, 36);
  // This grey disc is 0.02 thicker than the white one and 0.25 smaller in radius, which leaves a
  // white ring.
  model.cylinder(2.25, 0.07, material('#6e7480'), { y: 0.5 }, 36);
  for (let lamp = 0; lamp < 10; lamp++) {
    // Ten lamps stand 36 degrees apart at radius 2.75, on the bare rim between the white disc at
    // 2.5 and the edge at 2.9.
    const angle = (lamp / 10) * 2 * Math.PI;
    const at = { x: 2.75 * Math.cos(angle), y: 0.6, z: 2.75 * Math.sin(angle) };
    model.ball(0.13, material('#c8ffd8', { glow: '#6affa0', strength: 2.6 }), at, 1);
  }
  model.at({ y: 0.6, turn: 0.3 }, () => drawHelicopter(model));
}

function drawHelicopter(model: Model): void {
  const paint = material('#ffffff', { gloss: 0.7, glow: '#ffe8c8', strength: 0.35 });
  for (const z of [-0.7, 0.7]) {
    model.bar([-1.2, 0.1, z], [1.3, 0.1, z], 0.08, STEEL);
    // Halving z leans each strut inwards, from the skid at 0.7 to 0.35 under the cabin.
    model.bar([0, 0.1, z], [0, 0.7, z * 0.5], 0.07, STEEL);
  }
  model.ball(1, paint, { y: 1.2, scale: [1.5, 0.85, 0.9] }, 3);
  // The glass reaches x 0.75 + 0.84 = 1.59 and the white body 1.5, so it bulges out at the nose.
  model.ball(0.8, material('#3c6f98', { gloss: 0.9 }), { x: 0.75, y: 1.3, scale: [1.05, 0.8, 0.9] }, 3);
  model.bar([-1, 1.4, 0], [-3.2, 1.8, 0], [0.34, 0.13], RED, 10);
  model.box([0.5, 1.1, 0.1], RED, { x: -3.2, y: 1.5 });
  model.cylinder(0.12, 0.5, STEEL, { y: 1.9 }, 8);
  // The angles differ by 1.57, a quarter turn, so the blades cross. Their y of 2.4 is the top of
  // the mast, 1.9 + 0.5.
  for (const turn of [0.5, 2.07]) model.box([5, 0.06, 0.24], material('#4b5058'), { y: 2.4, turn });
}

function drawRoofGarden(model: Model, place: Placement): void {
  model.at(place, () => {
    // The lawn covers z 0.4 to 3, which keeps it clear of the air conditioner at z -1.6. The bench
    // stands on its top at 0.2.
    model.box([5.8, 0.2, 2.6], material('#62b03e', { pattern: 'lawn', size: 1 }), { y: 0, z: 1.7 });
    flowerBed(model, [2.4, 0.8], { x: -1.4, y: 0.15, z: 2.2 }, 12);
    roundTree(model, { x: 1.8, y: 0.1, z: 1.8, scale: 0.32 });
    bench(model, { x: -1.4, y: 0.2, z: 1, scale: 0.8 });
  });
}

function drawCanopy(model: Model): void {
  for (const x of [-1.7, 1.7]) model.cylinder(0.15, 3, WHITE, { x, z: 1.4 }, 8);
  model.box([4.6, 0.4, 4], RED, { y: 3 });
  model.box([4.2, 0.1, 3.6], WHITE, { y: 3.4 });
  model.at({ z: -1.85 }, () => door(model, [2.4, 2.3], MINT, {}, WHITE));
  model.light(9, { y: 2.4, z: 1.6 }, '#ffdca8', 1.6);
}
