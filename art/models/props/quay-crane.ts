/*
 * Builds a harbour crane from the ground up: two leg frames, a platform, then the house, the boom
 * and the hanging load. The helpers draw into the same model in its own coordinates, so they agree
 * through RAILS and HEIGHT and not through nested groups.
 */
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';

const YELLOW = material('#f0aa2c', { gloss: 0.4 });
const RED = material('#d8482f', { gloss: 0.4 });
const GLASS = material('#2b465c', { gloss: 0.9, glow: '#ffb04a', strength: 1.5 });
const LAMP = material('#fff2cf', { glow: '#ffe2a0', strength: 3 });
const CONTAINER = material('#2f8f9a', { pattern: 'seam', size: 0.5 });

/** Distance of the rails from the middle of the crane. */
const RAILS = 4.2;
/**
 * Platform, house and boom follow this height, but the cross beams and the load use fixed heights,
 * so a change here also alters the length of the ropes.
 */
const HEIGHT = 11;

/** A crane on four legs, wide enough for a lorry. It lifts a container over the water. */
export default function quayCrane(model: Model): void {
  for (const z of [-3.6, 3.6]) drawSide(model, z);
  for (const x of [-RAILS, RAILS]) model.box([0.9, 1, 8], YELLOW, { x, y: HEIGHT - 1 });
  model.box([9.6, 0.5, 7.6], DARK, { y: HEIGHT });
  drawHouse(model);
  drawBoom(model);
  drawLoad(model, 12.5);
}

function drawSide(model: Model, z: number): void {
  for (const x of [-RAILS, RAILS]) {
    model.box([2.6, 0.9, 1.1], DARK, { x, z });
    // Legs lean inwards as they rise, from x 4.2 and z 3.6 to about 3.95 and 3.46.
    model.bar([x, 0.8, z], [x * 0.94, HEIGHT, z * 0.96], 0.48, YELLOW, 4);
  }
  model.box([2 * RAILS, 0.6, 0.6], YELLOW, { y: 5.2, z });
  model.bar([-RAILS, 1.4, z], [0, 5.2, z], 0.22, YELLOW, 4);
  model.bar([RAILS, 1.4, z], [0, 5.2, z], 0.22, YELLOW, 4);
}

/** Engines at the back, the driver's cab at the front. */
function drawHouse(model: Model): void {
  model.box([5, 3, 4.2], WHITE, { x: -2, y: HEIGHT + 0.5 });
  // Slightly larger than the house, so the stripe stands 0.02 out of the walls instead of sharing
  // their surface.
  model.box([5.04, 0.5, 4.24], RED, { x: -2, y: HEIGHT + 2.4 });
  model.box([1.6, 1.9, 1.8], GLASS, { x: 2.2, y: HEIGHT + 0.6, z: 1.7 });
  model.box([1.8, 0.25, 2], WHITE, { x: 2.2, y: HEIGHT + 2.5, z: 1.7 });
  model.light(9, { x: 3, y: 7 }, '#ffd08a', 1.2);
}

function drawBoom(model: Model): void {
  const top: Point = [0, HEIGHT + 11, 0];
  for (const z of [-1, 1]) {
    model.box([26, 0.9, 0.5], YELLOW, { x: 4.5, y: HEIGHT + 4, z });
    model.bar([-1, HEIGHT + 3.5, z], top, 0.3, YELLOW, 4);
    model.bar([1.4, HEIGHT + 3.5, z], top, 0.3, YELLOW, 4);
    for (const x of [-8, 9, 17]) model.bar(top, [x, HEIGHT + 4.8, z], 0.12, STEEL, 5);
  }
  // Nine ties join the two beams, from x -7.5 to 17.3, just inside the beam end at 17.5.
  for (let x = -7.5; x < 17.5; x += 3.1) model.box([0.3, 0.3, 2], YELLOW, { x, y: HEIGHT + 4.3 });
  model.box([2.6, 1.8, 2.8], RED, { x: -7, y: HEIGHT + 3 });
  model.box([1.2, 0.95, 2.6], RED, { x: 16.9, y: HEIGHT + 4 });
  model.ball(0.34, LAMP, { y: HEIGHT + 11.3 }, 1);
  model.ball(0.3, LAMP, { x: 17.4, y: HEIGHT + 5.2 }, 1);
}

/**
 * The x moves trolley, ropes and container together along the boom.
 */
function drawLoad(model: Model, x: number): void {
  model.box([1.8, 0.7, 2.4], DARK, { x, y: HEIGHT + 3.4 });
  for (const aside of [-1.6, 1.6])
    for (const z of [-0.7, 0.7]) model.bar([x, HEIGHT + 3.4, z], [x + aside, 7.2, z], 0.06, DARK, 4);
  model.box([4.4, 2.3, 2], CONTAINER, { x, y: 4.8 });
  model.box([4.5, 0.3, 2.1], DARK, { x, y: 7 });
}
