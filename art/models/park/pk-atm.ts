/*
 * Stacks a base, a blue column, a glowing cap and a coin, and furnishes the column's walls through
 * onWalls. The callback works in the frame of one wall, with x along it and z outwards, so a
 * single description of screen, keys and banknotes serves each wall it is called for.
 */
import { coin } from '../../kit/emblems.ts';
import { litPaint } from '../../kit/funfair.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { onWalls } from '../../kit/walls.ts';

const BLUE = material('#1f5fb8', { gloss: 0.4 });
const NOTE = material('#6fc88a', { glow: '#6fe89a', strength: 0.3 });
const SIZE = [5.6, 5.6] as const;

/** A column with a screen towards both streets, banknotes, and a coin on top. */
export default function cashMachine(model: Model): void {
  model.box([SIZE[0] + 1, 0.4, SIZE[1] + 1], WHITE);
  model.box([SIZE[0], 7, SIZE[1]], BLUE, { y: 0.4 });
  onWalls(model, SIZE, (length) => {
    model.box([length - 0.8, 2.4, 0.16], DARK, { y: 4.2 });
    model.box([length - 1.3, 1.9, 0.2], litPaint('#5fd0ff', 1.5), { y: 4.45 });
    // Half the width is added to a fixed -1.6, so the three lines share a left edge.
    for (const [row, width] of [2.4, 1.6, 2].entries())
      model.box([width, 0.22, 0.24], WHITE, { x: width / 2 - 1.6, y: 5.8 - row * 0.5 });
    model.box([length - 0.8, 0.3, 1.3], STEEL, { y: 3.3, z: 0.6, tilt: 0.2 });
    // Keys fill a three by three grid that drops 0.07 for 0.36 of depth, matching the shelf's tilt
    // of 0.2. Key 7 is column 1, row 2: x -1, y 3.48, z 1.07.
    for (let key = 0; key < 9; key++)
      model.box([0.36, 0.16, 0.26], WHITE, {
        x: -1.5 + (key % 3) * 0.5,
        y: 3.62 - Math.floor(key / 3) * 0.07,
        z: 0.35 + Math.floor(key / 3) * 0.36,
      });
    model.box([2.1, 0.3, 0.3], DARK, { x: 0.9, y: 2.6 });
    for (const [note, tilt] of [0.5, 0.75, 1].entries())
      model.box([1.7, 0.06, 1.2], NOTE, { x: 0.9 + note * 0.06, y: 2.75 - note * 0.05, z: 0.6, tilt });
    model.light(7, { y: 4.4, z: 2.6 }, '#8fd8ff', 1.2);
  });
  model.box([SIZE[0] + 0.7, 0.6, SIZE[1] + 0.7], litPaint('#ffc23a', 0.8), { y: 7.4 });
  // The eighth turn points the coin at the corner between the two axes.
  model.at({ y: 8, turn: Math.PI / 4 }, () => coin(model, 2.3, {}));
  model.light(7, { x: 4, y: 10, z: 4 }, '#ffd9a0', 1.3);
}
