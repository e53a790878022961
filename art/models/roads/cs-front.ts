import { material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { scaffold } from './scaffold.ts';

const SIGNAL = material('#f0642c');
const SAND = material('#e0bd7c', { pattern: 'rough' });
const BRICK = material('#c9694a', { pattern: 'brick', size: 0.3 });

/** What stands before a house that is being built: open scaffolds, a fence, and everything that is still needed. */
export default function siteInFront(model: Model): void {
  model.at({ z: 5 }, () => scaffold(model, 11.6, false));
  model.at({ x: 5, turn: Math.PI / 2 }, () => scaffold(model, 11.6, false));
  for (const along of [-5.4, -1.8, 1.8, 5.4]) {
    drawBarrier(model, { x: along, z: 7.5 });
    drawBarrier(model, { x: 7.5, z: along, turn: Math.PI / 2 });
  }
  model.cylinder([1.3, 0.1], 1.1, SAND, { x: 6.6, z: 6.6 });
  model.box([1.5, 0.9, 1], BRICK, { x: -6.8, z: 6.6 });
  model.box([1, 0.9, 1.5], shaded(BRICK, 1.15), { x: 6.8, z: -6.6 });
}

function drawBarrier(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-1.3, 1.3]) model.box([0.12, 1.2, 0.4], STEEL, { x });
    for (let part = 0; part < 6; part++) {
      model.box([0.52, 0.42, 0.12], part % 2 ? WHITE : SIGNAL, { x: (part - 2.5) * 0.52, y: 0.66 });
    }
  });
}
