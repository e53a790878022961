import { flowerBed } from '../../kit/garden.ts';
import { DARK, material, STONE, WOOD } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { bush } from '../../kit/trees.ts';

const TILES = material('#c9563a', { pattern: 'tile', size: 0.3 });
const WATER = material('#2f8fc0', { pattern: 'water', gloss: 0.7 });

/** A round stone well with a bucket and a small tiled roof. */
export default function villageWell(model: Model): void {
  model.lot = 6;
  model.cylinder(4.8, 0.14, material('#cfc4b0', { pattern: 'slab', size: 0.9 }), {}, 28);
  model.at({ scale: 1.9 }, () => {
    model.revolve(
      [
        [1.5, 0],
        [1.5, 1],
        [1.62, 1],
        [1.62, 1.2],
        [1.2, 1.2],
        [1.2, 0.5],
      ],
      STONE,
      {},
      24,
    );
    model.cylinder(1.2, 0.05, WATER, { y: 0.6 }, 24);
    for (const x of [-1.4, 1.4]) model.box([0.2, 3.2, 0.24], WOOD, { x });
    gableRoof(model, [3, 2.2], 1.1, TILES, WOOD, { y: 3 }, { over: 0.3, trim: WOOD });
    drawWinch(model);
    const lantern = material('#ffe9c0', { glow: '#ffc060', strength: 2.6 });
    model.box([0.2, 0.3, 0.2], lantern, { x: -1.1, y: 2.5, z: 1.2 });
    model.light(8, { x: -1, y: 2.2, z: 1.8 }, '#ffb25a', 1.2);
  });
  drawBucket(model, { x: 3.4, z: 3, scale: 1.9 });
  flowerBed(model, [2.6, 0.8], { x: -3.4, z: 4.4, turn: 0.5 }, 16);
  bush(model, { x: 4.4, z: -2.4, scale: 0.7 });
}

function drawWinch(model: Model): void {
  model.bar([-1.7, 2.3, 0], [1.9, 2.3, 0], 0.1, WOOD, 7);
  model.bar([-0.4, 2.3, 0], [0.4, 2.3, 0], 0.2, material('#e8cf9a'), 9);
  model.bar([1.9, 2.3, 0], [1.9, 1.8, 0.2], 0.06, DARK, 5);
  model.bar([1.9, 1.8, 0.2], [2.2, 1.8, 0.2], 0.07, WOOD, 5);
  model.bar([0, 2.2, 0.2], [0, 1.6, 0.2], 0.03, material('#e8cf9a'), 4);
  drawBucket(model, { y: 1.2, z: 0.2, scale: 0.9 });
}

function drawBucket(model: Model, place: { x?: number; y?: number; z?: number; scale: number }): void {
  model.at(place, () => {
    model.cylinder([0.26, 0.34], 0.5, WOOD, {}, 12);
    model.cylinder(0.3, 0.04, WATER, { y: 0.48 }, 12);
    for (const y of [0.1, 0.36]) model.cylinder(0.33, 0.05, DARK, { y }, 12);
  });
}
