import { brilliant } from '../../kit/emblems.ts';
import { planter } from '../../kit/garden.ts';
import { ringOf, tintedGlass } from '../../kit/glass.ts';
import { DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';

const PLATE = material('#7d90a8', { gloss: 0.45 });
const FRAME = material('#42506a', { gloss: 0.4 });
const BOLT = material('#d5dde6', { gloss: 0.7 });
const GILT = material('#f2bd45', { gloss: 0.9, glow: '#ffc650', strength: 0.8 });
const SIZE = [12, 10.4] as const;
const HEIGHT = 9.4;

/** A huge safe with an open round door, and diamonds on its roof. */
export default function vault(model: Model): void {
  paving(model, [15.6, 15.6], material('#c3c9d2', { pattern: 'slab', size: 1 }));
  model.at({ x: -0.8, y: 0.16, z: -1.7 }, () => {
    drawSafe(model);
    drawDoor(model, { x: -0.4, y: 4.5, z: SIZE[1] / 2 });
    drawTreasure(model);
  });
  planter(model, { x: 6.8, z: -6.6, scale: 0.9 });
  bush(model, { x: 6.8, z: 6.8, scale: 0.7 });
  streetLamp(model, { x: 6.9, z: 2.8 });
  streetLamp(model, { x: 4.4, z: 7.1 });
}

function drawSafe(model: Model): void {
  const [width, depth] = SIZE;
  model.box([width, HEIGHT - 0.8, depth], PLATE, { y: 0.8 });
  for (const x of [-width / 2, width / 2]) {
    for (const z of [-depth / 2, depth / 2]) {
      model.box([1.5, HEIGHT, 1.5], FRAME, { x: x * 0.95, z: z * 0.94 });
      model.ball(0.5, GILT, { x: x * 0.95, y: HEIGHT + 0.7, z: z * 0.94 });
    }
  }
  for (const y of [0.5, HEIGHT - 0.6]) model.box([width + 0.8, 1.1, depth + 0.8], FRAME, { y });
  onWalls(model, SIZE, (length, side) => {
    const count = Math.round(length / 0.95);
    for (let rivet = 0; rivet < count; rivet++) {
      const x = ((rivet + 0.5) / count - 0.5) * length;
      for (const y of [1.05, HEIGHT - 0.05]) model.ball(0.17, BOLT, { x, y, z: 0.42 }, 1);
    }
    if (!side) return;
    for (const x of [-2.9, 0, 2.9]) {
      wallWindow(model, [1.5, 3.6], { x, y: 2.7 }, { lit: 1, frame: FRAME, frameWidth: 0.25, bars: 0 });
      for (const bar of [-0.45, 0, 0.45]) model.cylinder(0.08, 3.6, BOLT, { x: x + bar, y: 2.7, z: 0.16 }, 6);
    }
    model.light(6, { y: 3, z: 2.4 }, '#ffb860', 1);
  });
}

/** The lit entrance and the door, whose hinge is on the left. */
function drawDoor(model: Model, place: Placement): void {
  const radius = 3.5;
  const light = material('#ffe2a8', { glow: '#ffb84e', strength: 2.4 });
  model.at(place, () => {
    model.ring(radius, 0.55, FRAME, { z: 0.2 });
    model.at({ z: 0.05, tilt: Math.PI / 2 }, () => model.cylinder(radius - 0.2, 0.1, light, {}, 40));
    model.light(8, { x: 1, z: 3 }, '#ffc060', 1.8);
    model.at({ x: -radius, z: 0.4, turn: -0.62 }, () => {
      model.at({ x: radius, tilt: Math.PI / 2 }, () => {
        model.cylinder(radius - 0.1, 1.1, PLATE, {}, 40);
        model.cylinder(radius - 0.9, 0.3, shaded(PLATE, 1.3), { y: 1.1 }, 40);
        model.ring(radius - 0.3, 0.2, GILT, { y: 1.1, tilt: Math.PI / 2 });
        for (const [x, , z] of ringOf(10, radius - 0.62, 0))
          model.cylinder(0.2, 0.35, BOLT, { x, y: 1.1, z }, 8);
        drawWheel(model);
      });
    });
  });
}

function drawWheel(model: Model): void {
  model.cylinder(0.45, 1, GILT, { y: 1.3 });
  model.ring(1.35, 0.17, GILT, { y: 2.1, tilt: Math.PI / 2 });
  for (const [x, , z] of ringOf(5, 1.75, 0)) model.bar([0, 2.1, 0], [x, 2.1, z], 0.13, GILT, 6);
}

function drawTreasure(model: Model): void {
  const stones = [
    { radius: 2.9, tint: '#3fc0e6', place: { x: 0, y: HEIGHT + 0.7, z: 0 } },
    { radius: 1.7, tint: '#7f9cf0', place: { x: -3.4, y: HEIGHT + 0.5, z: 1.9, roll: 0.3 } },
    { radius: 1.8, tint: '#5fd8d0', place: { x: 3.3, y: HEIGHT + 0.5, z: 1.4, roll: -0.35 } },
    { radius: 1.5, tint: '#7fd0f0', place: { x: 0.4, y: HEIGHT + 0.5, z: 3.3, tilt: 0.35 } },
    { radius: 1.6, tint: '#8fa8f4', place: { x: 1.4, y: HEIGHT + 0.5, z: -3.2, tilt: -0.35 } },
  ];
  model.box([SIZE[0] - 1.4, 0.3, SIZE[1] - 1.4], DARK, { y: HEIGHT + 0.4 });
  model.box([4, 0.4, 4], STEEL, { y: HEIGHT + 0.5 });
  for (const { radius, tint, place } of stones) {
    const light = ['#8fe6ff', '#d8f6ff', '#7fc8ff'];
    brilliant(model, radius, 1.4, () => tintedGlass(model, { tint, lit: 0.55, light }), {
      turn: Math.PI / 8,
      ...place,
    });
  }
  model.light(8, { x: 2, y: HEIGHT + 3, z: 4 }, '#7fe0ff', 1);
}
