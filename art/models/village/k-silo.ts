/*
 * Draws two silos with one shared routine that scales with radius and height, and joins them with
 * a sloping pipe. Each tower stands around its own origin.
 */
import { material, STEEL, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { bush } from '../../kit/trees.ts';
import { door, wallLamp } from '../../kit/walls.ts';

const TIN = material('#dfe6e8', { pattern: 'siding', size: 0.7, gloss: 0.4 });
const RED = material('#d0402f', { pattern: 'seam', size: 0.6 });
const HEIGHT = 13;

/** A shiny tower with a red dome and a ladder, and a smaller one beside it. */
export default function silo(model: Model): void {
  model.lot = 6;
  model.at({ x: -1, z: -1 }, () => drawTower(model, 3.1, HEIGHT));
  model.at({ x: 3.4, z: 1.6 }, () => drawTower(model, 1.6, 6));
  // Leaves the big tower at its front surface, z -1 + 3.1, and ends inside the small dome. The
  // lower end is fixed, so it must move with the small tower.
  model.bar([-1, HEIGHT - 0.5, 2.1], [3.4, 6.6, 2.4], 0.28, shaded(STEEL, 0.9), 8);
  bush(model, { x: -4.4, z: 3, scale: 0.7 });
}

function drawTower(model: Model, radius: number, height: number): void {
  // Shares of the radius, from the top down. The rim at 1.04 juts out a little over the wall.
  const dome: FlatPoint[] = [
    [0.01, 1],
    [0.45, 0.88],
    [0.8, 0.55],
    [1.04, 0],
  ];
  model.cylinder(radius + 0.4, 0.6, STONE, {}, 28);
  model.cylinder(radius, height, TIN, {}, 32);
  // Steel bands stand out 0.07 and the red one 0.05, so steel stays visible where they cross.
  for (let y = 2.4; y < height; y += 2.4) model.cylinder(radius + 0.07, 0.16, STEEL, { y }, 32);
  model.cylinder(radius + 0.05, 1, RED, { y: height - 2 }, 32);
  model.revolve(
    dome.map(([x, y]): FlatPoint => [x * radius, y * radius * 0.75]),
    RED,
    { y: height },
    32,
  );
  model.cylinder(0.3, 0.5, WHITE, { y: height + radius * 0.7 }, 10);
  // A full radian away from the door's turn, which keeps the ladder clear of it.
  model.at({ turn: 1.2 }, () => {
    for (const x of [-0.35, 0.35])
      model.bar([x, 0.6, radius + 0.25], [x, height, radius + 0.25], 0.07, WHITE, 5);
    for (let y = 1; y < height; y += 0.6)
      model.bar([-0.35, y, radius + 0.25], [0.35, y, radius + 0.25], 0.05, WHITE, 4);
  });
  model.at({ turn: 0.2 }, () => {
    door(model, [1.1, 1.9], RED, { y: 0.6, z: radius - 0.02 });
    wallLamp(model, { y: 2.9, z: radius });
  });
}
