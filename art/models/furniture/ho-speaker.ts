/*
 * A padded cabinet stands on a black base, and its front is drawn in a turned frame where x runs
 * across the cabinet and z points out of it. The drivers rely on that frame, so they can be placed
 * by height and sideways offset alone.
 */
import { inRoom } from '../../kit/furnish.ts';
import { BLACK, DARK, material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const CABINET = material('#2b2733');
const RIM = material('#ff4fd0');
const CONE = material('#4a4656');

/** A loudspeaker as tall as a person, with lights along its edges. */
export default function loudspeaker(model: Model): void {
  inRoom(model, () => {
    model.box([0.66, 0.08, 0.74], BLACK);
    model.cushion([0.62, 1.62, 0.7], CABINET, { y: 0.07 }, 0.04);
    // The offset is half the cabinet's depth of 0.62, which puts the frame on the front face.
    model.at({ x: 0.31, turn: Math.PI / 2 }, () => {
      for (const x of [-0.31, 0.31]) model.box([0.025, 1.5, 0.02], RIM, { x, y: 0.13 });
      drawDriver(model, 0.25, 0.42);
      drawDriver(model, 0.25, 0.98);
      for (const x of [-0.14, 0.14]) drawDriver(model, 0.09, 1.42, x);
    });
    for (const x of [-0.27, 0.27])
      for (const z of [-0.31, 0.31]) model.ball(0.035, STEEL, { x, y: 1.66, z }, 1);
  });
}

function drawDriver(model: Model, radius: number, y: number, x = 0): void {
  model.at({ x, y, z: 0.01 }, () => {
    model.ring(radius, 0.022, STEEL);
    // Cylinders stand upright by default, so this tilt lays their axis along z to face the
    // listener, while the ring needs no tilt.
    model.at({ tilt: Math.PI / 2 }, () => {
      model.cylinder(radius, 0.012, DARK, {}, 36);
      model.cylinder([radius * 0.86, radius * 0.5], 0.03, CONE, {}, 36);
    });
    model.ball(radius * 0.34, BLACK, { z: 0.03, scale: [1, 1, 0.5] }, 2);
  });
}
