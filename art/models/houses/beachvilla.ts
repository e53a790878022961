/*
 * Sets two pavilions, a pool and loungers on a raised deck, with plants and a hammock on the
 * ground around it. What stands on the deck shares one placement at 1.1. drawPavilion takes a
 * width and a roof size and derives depth, glazing and peak from them, so both pavilions follow
 * the same proportions.
 */
import { curtainWall } from '../../kit/facades.ts';
import { flowerBed, pool } from '../../kit/garden.ts';
import { material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { onWalls, steps, WARM_LIGHT, wallLamp, wallWindow } from '../../kit/walls.ts';
import { hammock, lounger } from '../../kit/yard.ts';

const THATCH = material('#e0b565', { pattern: 'tile', size: 0.5 });
const DECK = material('#c58d55', { pattern: 'plank', size: 0.4 });
const TURQUOISE = material('#38b6b0');

/** Two thatched pavilions on a wooden deck, with a pool. */
export default function beachVilla(model: Model): void {
  drawDeck(model);
  // The deck's top is at 0.8 + 0.34 = 1.14, so the walls start slightly inside it and leave no
  // slit.
  model.at({ y: 1.1 }, () => {
    drawPavilion(model, 6.8, 5.4, { x: -3.3, z: -2.8 });
    drawPavilion(model, 4.6, 3.6, { x: 4, z: -4.2 });
    pool(model, [4.6, 2.4], { x: 3.6, z: 1.6 });
    for (const x of [-5.2, -3.4, -1.6]) lounger(model, { x, z: 2.6 }, '#38b6b0');
  });
  steps(model, [2.2, 0.8], 5, { x: -0.2, z: 4.6 }, DECK);
  hammock(model, 4.4, '#f0455f', { x: 4.4, z: 6 });
  palmTree(model, { x: -6.6, z: 5.6, scale: 0.95 });
  palmTree(model, { x: 7, z: -6.6, scale: 1.15 });
  palmTree(model, { x: -7.2, z: -5.4, scale: 0.95 });
  bush(model, { x: -4.2, z: 6.6, scale: 0.55 });
  for (const x of [-3.6, 1.4]) bush(model, { x, z: -7.4, scale: 0.5 });
  flowerBed(model, [2, 0.6], { x: -2.6, z: 5.4 }, 10);
}

function drawDeck(model: Model): void {
  const [width, depth] = [14.2, 11.6];
  model.at({ z: -1.7 }, () => {
    for (let post = 0; post < 8; post++) {
      // Runs from -6.8 to 6.8 for the front row; the same value times 0.8 spaces the row along the
      // +x edge. The other two edges get no posts.
      const along = (post / 7 - 0.5) * (width - 0.6);
      model.cylinder(0.2, 1, WOOD, { x: along, z: depth / 2 - 0.3 }, 7);
      model.cylinder(0.2, 1, WOOD, { x: width / 2 - 0.3, z: along * 0.8 }, 7);
    }
    model.box([width, 0.34, depth], DECK, { y: 0.8 });
  });
}

function drawPavilion(model: Model, width: number, roof: number, place: Placement): void {
  const depth = width * 0.82;
  model.at(place, () => {
    model.box([width, 3, depth], WHITE);
    onWalls(model, [width, depth], (length, side) => {
      // Walls above 1 get a plain window and stop here. Walls 0 and 1 are glazed, with about one
      // column per 1.3 of length: 6.8 gives 5.23, so 5.
      if (side > 1) return wallWindow(model, [1.4, 1.3], { y: 1 }, { lit: 1, shutters: TURQUOISE });
      const columns = Math.round(length / 1.3);
      curtainWall(
        model,
        length * 0.78,
        { columns, rows: 1, floor: 2.4, y: 0.1 },
        {
          lit: 1,
          light: WARM_LIGHT,
          tint: '#5cc0c8',
          frame: TURQUOISE,
        },
      );
      wallLamp(model, { x: length * 0.45, y: 1.9 });
    });
    hipRoof(
      model,
      [width, depth],
      roof * 0.62,
      THATCH,
      { y: 2.8 },
      { over: 1, trim: shaded(THATCH, 0.75), steep: 1.1 },
    );
    // The cap repeats the base and the rise given to hipRoof, for example 2.8 + 5.4 * 0.62 = 6.15.
    // Change them together, or it leaves the peak.
    model.cylinder([0.4, 0.05], 0.9, shaded(THATCH, 0.8), { y: 2.8 + roof * 0.62 }, 8);
  });
}
