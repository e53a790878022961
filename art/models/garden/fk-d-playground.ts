/*
 * A sand base carries a tower, with a climbing wall on one side and a slide on the other. The
 * tower is drawn in a frame shifted to -0.36, while the slide uses the playground's own
 * coordinates, so the two meet only because their numbers agree.
 */
import { inGarden } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const RED = material('#e2402f', { gloss: 0.3 });
const YELLOW = material('#ffc932', { gloss: 0.4 });
const BLUE = material('#2f86d0', { gloss: 0.3 });
const HOLDS = ['#e2402f', '#ffc932', '#5fb84a', '#2f86d0'];
/**
 * Height of the platform's upper surface, from which the railings, the climbing wall and the slide
 * are measured.
 */
const FLOOR = 0.95;

/** A tower with a slide and a climbing wall. */
export default function playground(model: Model): void {
  inGarden(model, 1.3, () => {
    model.box([1.64, 0.05, 1.5], material('#f2dca8', { pattern: 'rough', size: 0.2 }));
    model.at({ x: -0.36 }, () => drawTower(model));
    drawSlide(model);
    model.cylinder(
      [0.12, 0.08],
      0.12,
      material('#f2dca8', { pattern: 'rough' }),
      { x: 0.3, y: 0.05, z: 0.52 },
      10,
    );
    model.cylinder([0.06, 0.09], 0.13, BLUE, { x: 0.56, y: 0.05, z: 0.54 }, 12);
  });
}

function drawTower(model: Model): void {
  for (const x of [-0.36, 0.36]) for (const z of [-0.4, 0.4]) model.cylinder(0.045, 1.68, RED, { x, z }, 10);
  model.box([0.8, 0.06, 0.88], WOOD, { y: FLOOR - 0.06 });
  for (const z of [-0.4, 0.4]) {
    for (const y of [0.2, 0.42]) model.bar([-0.36, FLOOR + y, z], [0.36, FLOOR + y, z], 0.025, YELLOW);
    model.box([0.66, 0.24, 0.03], BLUE, { y: FLOOR + 0.02, z });
  }
  // Four sides make a pyramid, and the eighth of a turn lines its edges up with the square tower.
  model.cylinder([0.72, 0.02], 0.52, BLUE, { y: 1.62, turn: Math.PI / 4 }, 4);
  model.ball(0.05, YELLOW, { y: 2.14 }, 2);
  // The frame's origin is at the foot of the wall, so the roll leans the top towards the tower and
  // carries the holds along.
  model.at({ x: -0.42, roll: -0.1 }, () => {
    model.box([0.05, FLOOR + 0.02, 0.8], WOOD);
    for (let hold = 0; hold < 12; hold++) {
      // Holds fill rows of three, and odd ones shift by 0.06 to break the grid. Hold 5 is in row
      // 1, column 2, at y 0.34 and z 0.31.
      const place = {
        x: -0.04,
        y: 0.12 + Math.floor(hold / 3) * 0.22,
        z: ((hold % 3) - 1) * 0.25 + 0.06 * (hold % 2),
      };
      model.ball(0.045, material(cycle(HOLDS, hold)), place, 1);
    }
  });
}

function drawSlide(model: Model): void {
  // The course starts at 0.02, just inside the platform's edge at 0.04, and its points must stay
  // in order from top to bottom.
  const course: Point[] = [
    [0.02, FLOOR, 0],
    [0.2, FLOOR - 0.08, 0],
    [0.45, FLOOR - 0.36, 0],
    [0.7, FLOOR - 0.66, 0],
    [0.9, FLOOR - 0.78, 0],
    [1.06, FLOOR - 0.8, 0],
  ];
  // Dropping the first point makes the index refer to the previous one, so each pass spans one
  // stretch of the course.
  for (const [index, [toX, toY]] of course.slice(1).entries()) {
    const [x, y] = course[index] as Point;
    model.quad([x, y, 0.23], [toX, toY, 0.23], [toX, toY, -0.23], [x, y, -0.23], YELLOW);
    // The underside lists its corners in the opposite direction, so that it faces down.
    model.quad(
      [x, y - 0.03, -0.23],
      [toX, toY - 0.03, -0.23],
      [toX, toY - 0.03, 0.23],
      [x, y - 0.03, 0.23],
      shaded(YELLOW, 0.7),
    );
    for (const z of [-0.24, 0.24]) model.bar([x, y + 0.06, z], [toX, toY + 0.06, z], 0.05, YELLOW);
  }
  for (const z of [-0.2, 0.2]) model.bar([0.96, 0, z], [0.96, FLOOR - 0.8, z], 0.025, RED);
}
