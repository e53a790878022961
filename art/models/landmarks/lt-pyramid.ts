import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';
import { palmTree } from '../../kit/trees.ts';
import { glass, onWalls, pane, steps } from '../../kit/walls.ts';

const SAND = material('#e8c98a', { pattern: 'rough' });
const STONE = material('#ecc684', { pattern: 'stone', size: 0.62 });
const GILT = material('#ffc93d', { gloss: 0.9, glow: '#ffc650', strength: 1.1 });
const LAPIS = material('#2f6fb8', { gloss: 0.3 });
const FIRE = material('#ffc45a', { glow: '#ff9a2a', strength: 3.2 });
const COURSES = 13;
const COURSE = 1.12;
const WIDTH = 14.4;

/** A sandstone pyramid with offices and a golden tip. */
export default function pyramid(model: Model): void {
  paving(model, [15.7, 15.7], SAND);
  for (let course = 0; course < COURSES; course++) drawCourse(model, course);
  const top = 0.16 + COURSES * COURSE;
  model.cylinder([1.75, 0.02], 2.6, GILT, { y: top, turn: Math.PI / 4 }, 4);
  model.light(9, { x: 2.5, y: top + 1, z: 4 }, '#ffc650', 1.1);
  model.light(9, { x: 4, y: top + 1, z: 2.5 }, '#ffc650', 1.1);
  for (const turn of [0, Math.PI / 2]) model.at({ turn }, () => drawGate(model));
  palmTree(model, { x: 6.9, z: 6.9, scale: 0.7 });
  palmTree(model, { x: -6.9, z: 7, scale: 0.62 });
  palmTree(model, { x: 7, z: -6.9, scale: 0.62 });
}

/** Every third course has a row of narrow windows. */
function drawCourse(model: Model, course: number): void {
  const width = WIDTH - course * 1.02;
  const y = 0.16 + course * COURSE;
  model.box([width, COURSE, width], shaded(STONE, course % 2 ? 1 : 0.93), { y });
  model.box([width + 0.12, 0.16, width + 0.12], shaded(STONE, 1.12), { y: y + COURSE - 0.16 });
  if (course % 3 !== 1) return;
  onWalls(model, [width, width], (length) => {
    const count = Math.floor(length / 1.15);
    for (let slit = 0; slit < count; slit++) {
      const x = ((slit + 0.5) / count - 0.5) * length;
      pane(model, [0.5, 0.72], glass(model, { lit: 0.85 }), { x, y: y + 0.18, z: 0.04 });
    }
  });
}

function drawGate(model: Model): void {
  const z = WIDTH / 2 - 1.2;
  steps(model, [3, 1], 2, { z: z + 1.6 }, STONE);
  model.at({ y: 0.3, z }, () => {
    model.box([4.8, 4.2, 2.2], shaded(STONE, 1.08));
    model.box([5.3, 0.7, 2.6], LAPIS, { y: 4.2 });
    model.box([5.5, 0.2, 2.8], GILT, { y: 4.9 });
    model.box([2, 3, 0.2], material('#5a3a20', { glow: '#ff9a2a', strength: 1.6 }), { z: 1.1 });
    model.at({ y: 4.55, z: 1.3, tilt: Math.PI / 2 }, () => model.cylinder(0.5, 0.2, GILT));
    for (const x of [-1, 1])
      model.slab(
        [
          [x * 0.6, -0.15],
          [x * 2.2, 0.15],
          [x * 0.6, 0.25],
        ],
        0.16,
        GILT,
        { y: 4.55, z: 1.38 },
      );
    for (const x of [-1.75, 1.75]) drawFire(model, { x, z: 1.7 });
  });
}

function drawFire(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.2, 0.34], 1.7, LAPIS, {}, 8);
    model.cylinder([0.3, 0.55], 0.4, GILT, { y: 1.7 }, 10);
    model.cylinder([0.4, 0.02], 1, FIRE, { y: 2 }, 7);
    model.light(6, { y: 2.8, z: 1 }, '#ff9a3a', 1.2);
  });
}
