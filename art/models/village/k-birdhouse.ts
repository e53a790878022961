/*
 * Builds a birdhouse on a pole, with a small bird above and a flower bed at the foot. The house is
 * modelled large and shrunk to 0.33, while the bird is placed in the unshrunk frame, so its height
 * must be changed by hand if the house changes.
 */
import { atPersonScale } from '../../kit/farm.ts';
import { flowerBed } from '../../kit/garden.ts';
import { BLACK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { onWalls } from '../../kit/walls.ts';

/** A blue house on a pole, with a bird on its roof. */
export default function birdhouse(model: Model): void {
  atPersonScale(model, 2.5, () => {
    model.bar([0, 0, 0], [0, 1.7, 0], 0.07, WOOD, 7);
    // The house starts at 1.65, so the pole, 1.7 high, ends inside its white base board.
    model.at({ y: 1.65, scale: 0.33 }, () => drawHouse(model));
    drawBird(model, { x: 0.05, y: 2.83, z: 0.25, turn: -0.5 });
    model.at({ scale: 0.4 }, () => flowerBed(model, [1.8, 1.5], {}, 14));
  });
}

function drawHouse(model: Model): void {
  const [blue, red] = [material('#4fa8d0'), material('#e0503a', { pattern: 'tile', size: 0.5 })];
  model.box([2.6, 0.2, 2.6], WHITE);
  model.box([1.9, 2, 1.9], blue, { y: 0.2 });
  // The roof starts at 2.2, which is the 0.2 board plus walls of 2.
  gableRoof(model, [1.9, 1.9], 1.2, red, blue, { y: 2.2, turn: Math.PI / 2 }, { over: 0.4 });
  onWalls(model, [1.9, 1.9], () => {
    model.at({ y: 1.3, tilt: Math.PI / 2 }, () => model.cylinder(0.4, 0.06, BLACK, {}, 16));
    model.bar([0, 0.7, 0], [0, 0.7, 0.5], 0.08, WOOD, 5);
  });
}

function drawBird(model: Model, place: Placement): void {
  const yellow = material('#ffc928');
  model.at(place, () => {
    model.ball(0.12, yellow, { y: 0.02, scale: [1.3, 1, 0.9] }, 2);
    model.ball(0.085, yellow, { x: 0.13, y: 0.13 }, 2);
    // Two radii taper the beak from 0.035 to 0.01.
    model.bar([0.2, 0.13, 0], [0.29, 0.12, 0], [0.035, 0.01], material('#f0752c'), 5);
    model.box([0.18, 0.03, 0.09], material('#c98a1e'), { x: -0.2, y: 0.04 });
  });
}
