import { material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';
import { scaffold } from './scaffold.ts';

const EARTH = material('#b08a5c', { pattern: 'rough' });
const SIGNAL = material('#f0642c');
const SAND = material('#e0bd7c', { pattern: 'rough' });
const BRICK = material('#c9694a', { pattern: 'brick', size: 0.3 });
const LAMP = material('#fff2d2', { glow: '#ffd28a', strength: 3.2 });

/** The part of a building site that is drawn behind the building: bare ground, and scaffolding with nets. */
export function behind(model: Model, plots: number): void {
  const side = 16 * plots;
  paving(model, [side - 0.4, side - 0.4], EARTH, 0.1);
  for (const turn of [0, Math.PI / 2]) {
    model.at({ turn }, () =>
      model.at({ z: 0.6 - side / 2 }, () => {
        scaffold(model, side - 2.6, true);
        for (let lamp = 0; lamp < 2 * plots; lamp++)
          drawLamp(model, { x: 8 * (lamp + 0.5 - plots), y: 7, z: 1.3 });
      }),
    );
  }
}

/** The part that is drawn in front of it: open scaffolding, a fence and building materials. */
export function before(model: Model, plots: number): void {
  const edge = 8 * plots;
  const length = 16 * plots - 4.4;
  for (const turn of [0, Math.PI / 2]) {
    model.at({ turn }, () => {
      model.at({ z: edge - 3 }, () => scaffold(model, length, false));
      for (let part = 0; part < 4 * plots; part++)
        drawBarrier(model, { x: 3.6 * (part + 0.5 - 2 * plots), z: edge - 0.5 });
      for (let lamp = 0; lamp < 2 * plots; lamp++)
        drawLamp(model, { x: 7 * (lamp + 0.5 - plots), y: 3.4, z: edge - 1.6 });
    });
  }
  model.cylinder([1.3, 0.1], 1.1, SAND, { x: edge - 1.4, z: edge - 1.4 });
  model.box([1.5, 0.9, 1], BRICK, { x: 1.2 - edge, z: edge - 1.4 });
  model.box([1, 0.9, 1.5], shaded(BRICK, 1.15), { x: edge - 1.4, z: 1.2 - edge });
}

function drawLamp(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([0.6, 0.45, 0.35], LAMP);
    model.light(8, {}, '#ffc477', 1.2);
  });
}

function drawBarrier(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-1.3, 1.3]) model.box([0.12, 1.2, 0.4], STEEL, { x });
    for (let part = 0; part < 6; part++) {
      model.box([0.52, 0.42, 0.12], part % 2 ? WHITE : SIGNAL, { x: (part - 2.5) * 0.52, y: 0.66 });
    }
  });
}
