import { flowerBed, hedge } from '../../kit/garden.ts';
import { material, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { chimney, gableRoof } from '../../kit/roofs.ts';
import { beams } from '../../kit/timber.ts';
import { cypress, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp, wallWindow } from '../../kit/walls.ts';
import { climber, steppingStones } from '../../kit/yard.ts';

const PLASTER = material('#fff0d2');
const TILES = material('#a84f38', { pattern: 'tile', size: 0.55 });
const OAK = material('#5f3b24');
const BRICK = material('#b9694a', { pattern: 'brick', size: 0.3 });

/** Oak beams over stone, with two tall gables, ivy and clipped hedges. */
export default function villageManor(model: Model): void {
  model.at({ x: -0.3, z: -2.4 }, () => {
    drawWing(model, [11.6, 6], { turn: 0 });
    drawWing(model, [7.4, 4.4], { x: -3.6, z: 1.2, turn: -Math.PI / 2 });
    drawWing(model, [7.4, 4], { x: 3.9, z: 1, turn: -Math.PI / 2 });
    drawEntrance(model);
    for (const [x, z] of [
      [-1.2, -1.2],
      [1.7, -1],
      [5, -1.6],
    ] as const)
      drawChimneys(model, { x, y: 7.6, z });
  });
  drawGarden(model);
}

/** Stone below and timber above, with a gable at each end. */
function drawWing(model: Model, [length, depth]: FlatPoint, place: Placement): void {
  model.at(place, () => {
    model.box([length, 3.1, depth], STONE);
    model.box([length + 0.4, 3.1, depth + 0.4], PLASTER, { y: 3.1 });
    onWalls(model, [length + 0.4, depth + 0.4], (wall) => {
      const bays = Math.max(3, Math.round(wall / 1.5));
      beams(model, [wall, 3.1], bays, { y: 3.1 }, OAK);
      for (let bay = 1; bay < bays - 1; bay += bays > 4 ? 2 : 1) {
        const x = ((bay + 0.5) / bays - 0.5) * wall;
        wallWindow(
          model,
          [0.95, 1.4],
          { x, y: 4, z: 0.04 },
          { bars: 2, lit: 0.85, frame: OAK, frameWidth: 0.1 },
        );
        wallWindow(model, [1.1, 1.4], { x, y: 0.9, z: -0.2 }, { bars: 2, lit: 0.95, frame: OAK });
      }
    });
    gableRoof(
      model,
      [length + 0.4, depth + 0.4],
      depth * 0.8,
      TILES,
      PLASTER,
      { y: 6.2 },
      { over: 0.45, trim: OAK },
    );
    for (const side of [-1, 1]) {
      model.at({ x: side * (length / 2 + 0.2), y: 6.2, turn: (side * Math.PI) / 2 }, () => {
        for (const x of [-0.9, 0, 0.9])
          model.box([0.2, depth * 0.78 - Math.abs(x) * 1.5, 0.12], OAK, { x, z: 0.05 });
        wallWindow(model, [0.9, 1], { y: 0.7, z: 0.06 }, { lit: 1, frame: OAK });
      });
    }
  });
}

function drawEntrance(model: Model): void {
  model.at({ x: 0.2, z: 3.2 }, () => {
    model.box([2.6, 3, 1.8], STONE, { z: 0.4 });
    gableRoof(
      model,
      [2, 2.6],
      1.5,
      TILES,
      PLASTER,
      { y: 3, z: 0.4, turn: Math.PI / 2 },
      { over: 0.25, trim: OAK },
    );
    door(model, [1.5, 2.3], material('#3f7a4a'), { y: 0.3, z: 1.3 }, OAK);
    steps(model, [1.8, 0.4], 2, { z: 1.6 });
    wallLamp(model, { x: 1, y: 1.8, z: 1.3 });
    wallLamp(model, { x: -1, y: 1.8, z: 1.3 });
  });
}

function drawChimneys(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-0.5, 0.5])
      chimney(model, 3.8, shaded(BRICK, 0.95 + 0.1 * x), { x, scale: [0.8, 1, 0.9] });
  });
}

function drawGarden(model: Model): void {
  climber(model, [2, 5.4], { x: -6.4, z: 2.9 }, []);
  steppingStones(model, [-0.1, 3.2], [-0.1, 7.4], 1.8);
  for (const side of [-1, 1]) {
    hedge(model, [side * 1.6, 7.3], [side * 7.2, 7.3], 0.8, 0.6);
    cypress(model, { x: side * 1.9, z: 5.6, scale: 0.55 });
    flowerBed(model, [3.4, 1.1], { x: side * 4.8, z: 5.6 }, 28);
  }
  hedge(model, [7.3, 7], [7.3, -6.8], 0.8, 0.6);
  roundTree(model, { x: -6.6, z: 4.4, scale: 0.45 }, '#e8832e');
}
