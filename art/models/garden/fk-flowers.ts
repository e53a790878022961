/*
 * A soil box framed by planks is filled with a grid of tulips, one color per row. Random offsets,
 * heights and turns come from the model, and each flower is then drawn around its own origin.
 */
import { inGarden } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const STEM = material('#4f9a34');
const SOIL = material('#6b4a2f', { pattern: 'rough' });
const TULIPS = ['#e84142', '#ffd23f', '#ff8fb1', '#ffffff', '#a855f7', '#ff8a2a'];

/** A raised bed with rows of tulips, and moss roses along its edge. */
export default function flowerBed(model: Model): void {
  inGarden(model, 0.9, () => {
    model.box([1.5, 0.13, 1.5], SOIL);
    for (const side of [-1, 1]) {
      model.box([1.6, 0.18, 0.07], WOOD, { z: side * 0.77 });
      model.box([0.07, 0.18, 1.6], WOOD, { x: side * 0.77 });
    }
    for (let row = 0; row < 6; row++) {
      for (let flower = 0; flower < 7; flower++) {
        // Subtracting 2.5 and 3 centres the six rows and seven flowers on the bed before the
        // random shift is added.
        const x = (row - 2.5) * 0.24 + 0.05 * model.random();
        const z = (flower - 3) * 0.21 + 0.06 * model.random();
        // Each row is 0.018 shorter than the one before, so the last is 0.09 below the first.
        const height = 0.36 + 0.1 * model.random() - 0.018 * row;
        drawTulip(model, height, cycle(TULIPS, row), { x, z, turn: model.random() * 6 });
      }
    }
  });
}

function drawTulip(model: Model, height: number, color: string, place: Placement): void {
  const petal = material(color);
  // The height comes first, so a placement with its own y would replace it. Without one, the stems
  // start 0.01 below the soil's surface.
  model.at({ y: 0.12, ...place }, () => {
    model.bar([0, 0, 0], [0.01, height, 0], 0.012, STEM, 5);
    for (const side of [-1, 1]) {
      const tip = [side * 0.1, height * 0.75, 0.02] as const;
      // Each leaf is drawn twice with its corners in opposite order, so it is visible from both
      // sides, with a different shade on each.
      model.triangles([0, 0, 0.03, ...tip, 0, 0, -0.03], shaded(STEM, 0.9));
      model.triangles([0, 0, -0.03, ...tip, 0, 0, 0.03], shaded(STEM, 1.15));
    }
    model.revolve(
      [
        [0.01, height - 0.02],
        [0.055, height + 0.03],
        [0.058, height + 0.08],
        [0.04, height + 0.13],
        [0.025, height + 0.09],
      ],
      petal,
      {},
      6,
    );
  });
}
