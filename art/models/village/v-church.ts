import { flowerBed } from '../../kit/garden.ts';
import { GOLD, material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { bench } from '../../kit/street.ts';
import { cypress, roundTree } from '../../kit/trees.ts';
import { door, onWalls, steps, wallLamp } from '../../kit/walls.ts';
import { steppingStones } from '../../kit/yard.ts';

const WALL = material('#fbf1de');
const SLATE = material('#5f7f9e', { pattern: 'tile', size: 0.5 });
const COLORS = ['#ffb52e', '#ff6a3a', '#4fb0e8', '#ffd56a'];

/** White walls, pointed stained-glass windows, and a bell below the spire. */
export default function villageChurch(model: Model): void {
  model.at({ x: -0.6, z: -2.4 }, () => {
    drawNave(model);
    drawBellTower(model, { z: 5.4 });
  });
  steppingStones(model, [-0.6, 5.8], [-0.6, 7.6], 1.8);
  for (const x of [-4.6, 4.2]) cypress(model, { x, z: 5.6, scale: 0.85 });
  roundTree(model, { x: 6.2, z: 1.4, scale: 0.62 });
  bench(model, { x: 2.4, z: 6.8 });
  flowerBed(model, [3.2, 0.8], { x: -4.4, z: 7.2 }, 18);
}

function drawNave(model: Model): void {
  const [width, depth, height] = [7, 10, 4.6];
  model.box([width + 0.5, 0.8, depth + 0.5], STONE);
  model.box([width, height, depth], WALL);
  gableRoof(model, [depth, width], 4.4, SLATE, WALL, { y: height, turn: Math.PI / 2 }, { over: 0.5 });
  onWalls(model, [width, depth], (length, side) => {
    const windows = side % 2 ? [-3.4, -1.1, 1.2, 3.5] : side ? [-1.7, 1.7] : [];
    for (const x of windows) stainedGlass(model, [1.1, 2.5], { x, y: 1.2 });
    if (side % 2)
      for (const x of [-length / 2, -2.2, 0, 2.4, length / 2])
        model.box([0.5, height - 0.8, 0.8], STONE, { x });
  });
}

function drawBellTower(model: Model, place: Placement): void {
  const [width, height] = [3.8, 9.6];
  model.at(place, () => {
    model.box([width + 0.4, 0.8, width + 0.4], STONE);
    model.box([width, height, width], WALL);
    for (const y of [4.4, 7, height]) model.box([width + 0.4, 0.3, width + 0.4], STONE, { y });
    onWalls(model, [width, width], (_, side) => {
      drawBellWindow(model);
      if (side) {
        stainedGlass(model, [0.9, 2], { y: 1.6 });
        return;
      }
      stainedGlass(model, [0.9, 1.5], { y: 5 });
      door(model, [1.6, 2.8], material('#8a4a2b'), { y: 0.6 }, STONE);
      steps(model, [2, 0.4], 3, { z: 0.4 });
      for (const x of [-1.35, 1.35]) wallLamp(model, { x, y: 2.3 });
    });
    model.at({ y: height + 0.3, turn: Math.PI / 4 }, () => {
      model.cylinder([3, 2.1], 1.2, SLATE, {}, 4);
      model.cylinder([2.1, 0.08], 7, SLATE, { y: 1.2 }, 4);
    });
    model.ball(0.3, GOLD, { y: height + 8.6 }, 1);
    model.at({ y: height + 8.6, turn: Math.PI / 4 }, () => {
      model.box([0.18, 1.7, 0.18], GOLD);
      model.box([1.1, 0.18, 0.18], GOLD, { y: 0.9 });
    });
  });
}

function drawBellWindow(model: Model): void {
  const glow = material('#4a3a34', { glow: '#ff9c3a', strength: 0.9 });
  model.slab(pointed([1.7, 1.9]), 0.08, glow, { y: 7.4, z: 0.02 });
  model.revolve(
    [
      [0.5, 0],
      [0.34, 0.3],
      [0.28, 0.7],
      [0.01, 0.85],
    ].map(([x, y]): FlatPoint => [x ?? 0, y ?? 0]),
    GOLD,
    { y: 7.8, z: 0.1 },
    14,
  );
}

function stainedGlass(model: Model, [width, height]: FlatPoint, place: Placement): void {
  model.at(place, () => {
    model.slab(pointed([width + 0.4, height + 0.2]), 0.12, WHITE, { y: -0.1, z: 0.04 });
    const rows = Math.round(height / 0.6);
    COLORS.forEach((color, index) => {
      const glass = shaded(material(color, { glow: color, strength: 1.5, gloss: 0.3 }), 0.75);
      const [inset, rise] = [(index / 4) * width * 0.5, (index / 4) * height * 0.35];
      model.slab(pointed([width - inset * 1.6, height - rise * 2]), 0.04, glass, {
        y: rise * 0.8,
        z: 0.1 + index * 0.02,
      });
    });
    for (let row = 1; row < rows; row++)
      model.box([width, 0.05, 0.06], WHITE, { y: (row / rows) * height * 0.8, z: 0.2 });
  });
}

function pointed([width, height]: FlatPoint): FlatPoint[] {
  const [half, shoulder] = [width / 2, height * 0.62];
  return [
    [-half, 0],
    [half, 0],
    [half, shoulder],
    [half * 0.62, height * 0.85],
    [0, height],
    [-half * 0.62, height * 0.85],
    [-half, shoulder],
  ];
}
