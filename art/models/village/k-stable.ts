/*
 * Draws a stable with three open horse boxes, a gabled front with a golden horseshoe, and a fenced
 * corner with a horse outside. The building stands in a shifted frame, while bales, fence, horse
 * and tree use the model's own coordinates. Sizes and roof colour are shared, so the small gable
 * matches the main roof.
 */
import { hayBale, horse, horseHead } from '../../kit/farm.ts';
import { fence } from '../../kit/garden.ts';
import { GOLD, material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { roundTree } from '../../kit/trees.ts';
import { onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const WIDTH = 11.4;
const DEPTH = 6;
const BOARDS = material('#b06a3c', { pattern: 'plank', size: 0.5 });
const ROOF = material('#3f7a6a', { pattern: 'tile', size: 0.55 });
const DARKNESS = material('#3a2a20', { glow: '#ff9c3a', strength: 0.7 });
/**
 * One box per coat. The boxes are centred for three, and a fourth would lie at x 7.2, beyond the
 * wall's end at 5.7.
 */
const COATS = ['#8a4f2c', '#e8dcc8', '#4a3328'];

/** Three horses look out of their boxes, below a horseshoe. */
export default function stable(model: Model): void {
  model.at({ x: -0.8, z: -2.6 }, () => {
    model.box([WIDTH + 0.3, 0.5, DEPTH + 0.3], STONE);
    model.box([WIDTH, 4.6, DEPTH], BOARDS);
    gableRoof(model, [WIDTH, DEPTH], 2.8, ROOF, BOARDS, { y: 4.6 }, { over: 0.35 });
    onWalls(model, [WIDTH, DEPTH], (length, side) => {
      for (const x of [-length / 2, length / 2]) model.box([0.36, 4.6, 0.16], WHITE, { x });
      // Side 0 is the front with the boxes at -3.6, 0 and 3.6. Side 2 gets three windows and the
      // short walls one each.
      if (side === 0) for (const [box, coat] of COATS.entries()) drawBox(model, coat, (box - 1) * 3.6);
      else
        for (const x of side === 2 ? [-3, 0, 3] : [0])
          wallWindow(model, [1.5, 1.1], { x, y: 2 }, { bars: 2, lit: 1 });
    });
    drawHorseshoe(model, { y: 6.2, z: 2.1 });
  });
  hayBale(model, { x: -5, z: 4.4, turn: 0.9 }, 1.1);
  hayBale(model, { x: -2.6, z: 5, turn: 0.3 }, 1.1);
  fence(model, [1, 6.8], [7, 6.8], WHITE, 1.6);
  fence(model, [7, 6.8], [7, -5.6], WHITE, 1.6);
  horse(model, '#c98a4a', { x: 3.6, z: 4.4, turn: -0.75, scale: 1.6 });
  roundTree(model, { x: 5.8, z: -5.4, scale: 0.6 });
}

/** A box whose upper half-door is open. */
function drawBox(model: Model, coat: string, x: number): void {
  model.at({ x }, () => {
    // Frame, dark opening and lower door each reach a little further forward than the last, so
    // none hides in the one behind.
    model.box([2.5, 3.2, 0.14], WHITE, { y: 0.2, z: 0.04 });
    model.box([2.1, 1.5, 0.1], DARKNESS, { y: 1.7, z: 0.1 });
    model.box([2.1, 1.4, 0.16], material('#3f7a6a', { pattern: 'plank', size: 0.4 }), { y: 0.3, z: 0.12 });
    model.bar([-1, 0.4, 0.24], [1, 1.6, 0.24], 0.08, WHITE, 4);
    horseHead(model, coat, { y: 1.6, z: 0.8, turn: 0.5, scale: 1.45 });
    wallLamp(model, { x: 1.75, y: 2.5 });
  });
}

function drawHorseshoe(model: Model, place: { y: number; z: number }): void {
  const arc = (radius: number): FlatPoint[] =>
    Array.from({ length: 13 }, (_, step): FlatPoint => {
      // Runs from 2.2 pi down to 0.8 pi through the lowest point at 1.5 pi, which leaves the gap
      // at the top.
      const angle = Math.PI * (1.2 - (step / 12) * 1.4) + Math.PI;
      return [radius * Math.cos(angle), radius * 1.1 * Math.sin(angle)];
    });
  model.at(place, () => {
    model.box([2.6, 2.2, 1.6], WOOD, { y: -1, z: 0 });
    // The half of a half turn swaps width and depth, so 2.6 lies across the front and the gable
    // faces forward.
    gableRoof(model, [1.9, 2.6], 1, ROOF, WOOD, { y: 1.2, turn: Math.PI / 2 }, { over: 0.25 });
    // The inner arc is reversed so that both form one loop; in the same direction the outline
    // would cross itself.
    model.slab([...arc(0.8), ...arc(0.48).reverse()], 0.2, GOLD, { y: 0.2, z: 0.9 });
  });
}
