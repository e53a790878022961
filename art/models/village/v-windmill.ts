import { flowerBed } from '../../kit/garden.ts';
import { material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, wallLamp, wallWindow } from '../../kit/walls.ts';

const WALL = material('#fff2d8', { pattern: 'siding', size: 0.5 });
const THATCH = material('#b9733a', { pattern: 'tile', size: 0.5 });
const HEIGHT = 13;
const SIDES = 8;

/** Eight white sides with a brown roof and a gallery. */
export default function windmill(model: Model): void {
  model.at({ x: -0.8, z: -0.8 }, () => {
    model.cylinder([4.3, 4], 3.4, STONE, { turn: Math.PI / 8 }, SIDES);
    model.cylinder([3.7, 2.3], HEIGHT - 3.4, WALL, { y: 3.4, turn: Math.PI / 8 }, SIDES);
    drawGallery(model);
    for (const turn of [0, Math.PI / 2, Math.PI, -Math.PI / 2])
      model.at({ turn }, () => drawSide(model, turn));
    drawCap(model);
    model.at({ y: HEIGHT + 0.9, turn: Math.PI / 4 }, () => drawHub(model));
  });
  for (let sack = 0; sack < 4; sack++)
    drawSack(model, { x: 4.6 - (sack % 2), z: 3.8 + sack * 0.4, turn: sack });
  roundTree(model, { x: 6, z: -4.6, scale: 0.6 });
  bush(model, { x: -5.2, z: 4.6, scale: 0.7 });
  flowerBed(model, [2.8, 0.8], { x: -2.4, z: 6.4 }, 18);
}

function drawSide(model: Model, turn: number): void {
  const lean = -0.14;
  wallWindow(
    model,
    [1, 1.4],
    { y: 5.2, z: 3.22, tilt: lean },
    { bars: 2, lit: 1, frame: WHITE, shutters: material('#3f7a8a') },
  );
  wallWindow(model, [0.8, 1.1], { y: 8.8, z: 2.72, tilt: lean }, { bars: 1, lit: 1, frame: WHITE });
  if (turn) return;
  door(model, [1.5, 2.4], material('#3f7a8a'), { z: 3.85 });
  wallLamp(model, { x: 1.1, y: 1.9, z: 3.85 });
}

function drawGallery(model: Model): void {
  model.cylinder(5, 0.25, WOOD, { y: 3.4, turn: Math.PI / 8 }, SIDES);
  for (let side = 0; side < SIDES; side++) {
    const corner = (step: number, y: number): [number, number, number] => {
      const angle = ((step + 0.5) / SIDES) * 2 * Math.PI;
      return [4.8 * Math.sin(angle), y, 4.8 * Math.cos(angle)];
    };
    model.bar(corner(side, 3.5), corner(side, 4.5), 0.09, WHITE, 5);
    for (const y of [4, 4.5]) model.bar(corner(side, y), corner(side + 1, y), 0.07, WHITE, 5);
  }
}

function drawCap(model: Model): void {
  const profile: FlatPoint[] = [
    [2.75, 0],
    [2.7, 0.6],
    [2.2, 1.7],
    [1.2, 2.6],
    [0.01, 3],
  ];
  model.revolve([...profile].reverse(), THATCH, { y: HEIGHT - 0.2 }, 20);
  model.cylinder(2.8, 0.3, WOOD, { y: HEIGHT - 0.3 }, 20);
}

/** The game draws the turning sails in front of it. */
function drawHub(model: Model): void {
  model.bar([0, 0, 0], [0, 0, 3.6], 0.3, WOOD, 8);
}

function drawSack(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cushion([1, 1.4, 0.8], material('#e8cf9a'), {}, 0.35);
    model.ball(0.22, material('#d0b070'), { y: 1.45 }, 1);
  });
}
