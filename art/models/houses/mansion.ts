/*
 * Builds a large house by adding shapes to the model that is passed in; nothing is returned. The
 * default export shifts the house back with `model.at`, draws its three blocks through one helper,
 * sets the portico against the middle one and then dresses the forecourt. Coordinates inside a
 * `model.at` callback are local to that placement.
 */
import { flowerBed, fountain, hedge } from '../../kit/garden.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { chimney, gableRoof, hipRoof } from '../../kit/roofs.ts';
import { column, streetLamp } from '../../kit/street.ts';
import { cypress, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, windowRows } from '../../kit/walls.ts';

const BRICK = material('#c9694a', { pattern: 'brick', size: 0.34 });
const SLATE = material('#54708c', { pattern: 'tile', size: 0.6 });
const GRAVEL = material('#e8d6b0', { pattern: 'rough' });

/** Red brick with two wings, white columns and wide stairs. */
export default function mansion(model: Model): void {
  model.box([15.2, 0.1, 5.4], GRAVEL, { z: 4.9 });
  model.at({ z: -3 }, () => {
    // The wings span x 3.3 to 7.3, so they run 0.4 into the middle block, which ends at 3.7. Their
    // fronts stand 0.7 ahead of its front.
    for (const side of [-1, 1])
      model.at({ x: side * 5.3, z: 0.5 }, () => drawBlock(model, 4, 7.4, 1, 4.6, 2.2));
    drawBlock(model, 7.4, 7, 2, 7.8, 2.9);
    drawPortico(model);
    const brick = shaded(BRICK, 0.85);
    for (const x of [-2.4, 2.4]) chimney(model, 3.4, brick, { x, y: 8.6, z: -1.6 });
  });
  fountain(model, { z: 6.2, scale: 0.46 });
  for (const side of [-1, 1]) {
    hedge(model, [side * 2.6, 7.5], [side * 7.4, 7.5], 0.8, 0.6);
    cypress(model, { x: side * 3.1, z: 2.5, scale: 0.75 });
    flowerBed(model, [2.8, 0.8], { x: side * 5.6, z: 2.1 }, 16);
    streetLamp(model, { x: side * 3.4, z: 6.6, scale: 0.8 });
  }
  roundTree(model, { x: 6.6, z: 4.9, scale: 0.5 });
  roundTree(model, { x: -6.6, z: 4.9, scale: 0.5 });
}

function drawBlock(
  model: Model,
  width: number,
  depth: number,
  rows: number,
  height: number,
  roof: number,
): void {
  model.box([width + 0.3, 0.6, depth + 0.3], WHITE);
  model.box([width, height, depth], BRICK);
  for (const x of [-width / 2, width / 2]) {
    for (const z of [-depth / 2, depth / 2]) model.box([0.5, height, 0.5], WHITE, { x, z });
  }
  onWalls(model, [width, depth], (length, side) => {
    // About one window per 1.9 of wall, but at least two: 7.4 gives 3.89 and so 4 columns, while 4
    // gives 2.
    const columns = Math.max(2, Math.round(length / 1.9));
    const floor = (height - 0.9) / rows;
    windowRows(model, length, { columns, rows, floor, y: 0.7 }, [1, 1.9], (_, row) => {
      return { bars: 2, lit: 0.85, lintel: WHITE, flowers: side < 2 && row === 1 };
    });
  });
  hipRoof(model, [width, depth], roof, SLATE, { y: height }, { over: 0.45 });
}

function drawPortico(model: Model): void {
  const [width, out] = [5.4, 2.1];
  // 3.5 is half the middle block's depth of 7, which puts local z 0 on its front wall. Change both
  // together.
  model.at({ z: 3.5 }, () => {
    model.box([width, 1, out], WHITE, { z: out / 2 });
    steps(model, [4, 0.5], 5, { z: out + 0.2 }, WHITE);
    // The columns rise from the base at 1 to 1 + 6 = 7, where the beam starts; the beam's 0.7 then
    // puts the gable at 7.7.
    for (const x of [-2.3, -0.85, 0.85, 2.3]) column(model, [0.3, 6], WHITE, { x, y: 1, z: out - 0.45 });
    model.box([width + 0.3, 0.7, out + 0.2], WHITE, { y: 7, z: out / 2 });
    gableRoof(
      model,
      [out, width],
      1.6,
      SLATE,
      WHITE,
      { y: 7.7, z: out / 2, turn: Math.PI / 2 },
      { over: 0.3 },
    );
    door(model, [1.7, 3], material('#2f5f58'), { y: 1 });
    for (const x of [-1.5, 1.5]) wallLamp(model, { x, y: 2.9 });
    model.light(8, { y: 4, z: 3.4 }, '#ffc070', 1.2);
  });
}
