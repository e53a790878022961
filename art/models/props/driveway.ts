/*
 * Lays a brick lane over stone and lawn, edged with hedges, bushes and two lamps.
 */
import { hedge } from '../../kit/garden.ts';
import { material, STONE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';

/** A driveway with one car. */
export default function driveway(model: Model): void {
  model.box([15.4, 0.1, 15.4], material('#62b03e', { pattern: 'lawn', size: 1.2 }));
  model.box([7.4, 0.14, 15.4], STONE, { x: -0.4 });
  // Thickness grows from 0.1 to 0.14 to 0.18, so the upper layer stays visible; the narrower brick
  // leaves 0.4 of stone on both sides.
  model.box([6.6, 0.18, 15.5], material('#b98f6f', { pattern: 'brick', size: 0.55 }), { x: -0.4 });
  hedge(model, [-7.2, -7.2], [7.2, -7.2], 1.3, 0.9);
  hedge(model, [-7.2, -6.4], [-7.2, 7], 1, 0.8);
  for (const z of [-4, 0.4, 4.8]) bush(model, { x: 5.6, z, scale: 0.55 });
  streetLamp(model, { x: 4.2, z: 6.9 }, 2.6);
  streetLamp(model, { x: -5, z: 6.9 }, 2.6);
}
