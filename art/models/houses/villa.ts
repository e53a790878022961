/*
 * Sets a smaller upper floor on a wider ground floor and lays out a deck, pool and garden in
 * front. Both floors follow the same steps: a plain box, a roof slab from `drawSlab`, then
 * openings added through `onWalls`. Walls 0 and 1 get wide glazing with the shared `GLAZING`
 * style, while walls 2 and 3 get one small window.
 */
import { curtainWall } from '../../kit/facades.ts';
import { flowerBed, hedge, pool } from '../../kit/garden.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { solarPanels, vent } from '../../kit/rooftop.ts';
import { parasol } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { door, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';
import { lounger } from '../../kit/yard.ts';

const PLASTER = material('#fbf5e8');
const CEDAR = material('#b97a45', { pattern: 'plank', size: 0.4 });
const SLATE = material('#5a6068');
const GLAZING = { lit: 1, light: WARM_LIGHT, tint: '#4d97b5', frame: SLATE };

/** White slabs, warm glass and cedar, with a pool and palms. */
export default function villa(model: Model): void {
  model.at({ x: -1.6, y: 0.1, z: -2.2 }, () => {
    drawGroundFloor(model);
    // 3.45 is the ground floor's 3.1 plus the slab's 0.35. The shift to the left and back leaves a
    // free strip of roof, where the parasol stands at the same height.
    model.at({ x: -1.4, y: 3.45, z: -0.7 }, () => drawUpperFloor(model));
    parasol(model, '#e98f3a', { x: 4.2, y: 3.45, z: 2.6 });
  });
  model.box([13.4, 0.22, 3], CEDAR, { x: 0.4, y: 0.05, z: 3.4 });
  pool(model, [8.4, 2.2], { x: 1.8, z: 6 });
  // The deck's top is at 0.05 + 0.22 = 0.27, so the loungers at 0.25 sink in a little.
  for (const x of [-0.6, 1.6, 3.8]) lounger(model, { x, y: 0.25, z: 3.9 });
  palmTree(model, { x: -5.9, z: 5.2, scale: 0.9 });
  palmTree(model, { x: 6.4, z: -4.2, scale: 1.05 });
  bush(model, { x: 6.5, z: 0.4, scale: 0.7 });
  hedge(model, [-7.2, -7], [-7.2, 3.4], 1, 0.7);
  flowerBed(model, [3, 0.7], { x: -4.9, z: 7 }, 14);
}

function drawGroundFloor(model: Model): void {
  const [width, depth] = [10.4, 7.6];
  model.box([width, 3.1, depth], PLASTER);
  drawSlab(model, width, depth, 3.1);
  onWalls(model, [width, depth], (length, side) => {
    if (side > 1) return wallWindow(model, [1.6, 1.4], { y: 0.9 });
    const columns = side ? 4 : 5;
    // On the front the glass is 10.4 * 0.68 = 7.07 wide. Moved 1.2 to the right it starts at x
    // -2.34, clear of the door, which ends at -3.05.
    model.at({ x: side ? 0 : 1.2 }, () =>
      curtainWall(model, length * 0.68, { columns, rows: 1, floor: 2.5, y: 0.3 }, GLAZING),
    );
    if (!side) door(model, [1.3, 2.4], CEDAR, { x: -3.7 }, SLATE);
    model.light(6, { y: 2.2, z: 1.8 }, '#ffb860', 1.1);
  });
}

function drawUpperFloor(model: Model): void {
  const [width, depth] = [7, 5.6];
  model.box([width, 2.8, depth], CEDAR);
  drawSlab(model, width, depth, 2.8);
  onWalls(model, [width, depth], (length, side) => {
    if (side > 1) return wallWindow(model, [1.5, 1.4], { y: 0.8 });
    curtainWall(model, length * 0.8, { columns: 4, rows: 1, floor: 2.1, y: 0.35 }, GLAZING);
  });
  solarPanels(model, 3, { x: -1.6, y: 3.1, z: -0.4 });
  vent(model, { x: 2.6, y: 3.1, z: 1.6 });
}

function drawSlab(model: Model, width: number, depth: number, y: number): void {
  model.box([width + 0.9, 0.35, depth + 0.9], PLASTER, { y });
  // The dark sheet is 0.3 smaller than the slab and leaves a white rim of 0.15 all round.
  model.box([width + 0.6, 0.02, depth + 0.6], SLATE, { y: y + 0.35 });
}
