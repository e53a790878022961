import { STEEL, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { TRODDEN } from '../../kit/snow.ts';
import { skiRack } from './alpine.ts';
import { liftStation, RED } from './lift.ts';

/** The lower station, with queue barriers and a ski rack. */
export default function valleyStation(model: Model): void {
  model.box([15.6, 0.3, 15.6], TRODDEN);
  liftStation(model, -1, WOOD, { z: -1.2 });
  for (const x of [-6.4, -4.6, -2.8]) {
    for (const z of [5.8, 7.4]) model.cylinder(0.14, 1.9, STEEL, { x, z }, 6);
    model.bar([x, 1.8, 5.8], [x, 1.8, 7.4], 0.12, RED, 6);
  }
  skiRack(model, 7, { x: 3.6, z: 5.4, scale: 1.2 });
}
