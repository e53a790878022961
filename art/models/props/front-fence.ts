import { drifts } from '../../kit/flowers.ts';
import { fence } from '../../kit/garden.ts';
import { WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bush, roundTree } from '../../kit/trees.ts';

/** Fills an empty plot's side of the street: a picket fence with shrubs and flowers behind it. */
export default function fenceAlongStreet(model: Model): void {
  model.at({ scale: [1, 1.5, 1] }, () => fence(model, [-7.9, 0], [7.9, 0], WHITE, 1.1));
  drifts(model, [
    [-5.6, -1.5, 0.9, '#ff8fb5'],
    [5.8, -1.5, 0.9, '#ffcf3f'],
  ]);
  bush(model, { x: -2.6, z: -1.8 });
  roundTree(model, { x: 2.6, z: -2.6, scale: 0.72 }, '#7fb53a');
}
