/*
 * Builds the fire station on a paved square: a brick hall, a tower over its back left corner, and
 * props around them. The hall is drawn inside one shifted frame, where cornice() hands back the
 * height that the flat roof, air conditioner and helmet stand on, so it has to run before them.
 * onWalls() passes a wall's length and side number to drawWall(), which on side 0 hands the ground
 * floor to drawGate().
 */
import { hedge, planter } from '../../kit/garden.ts';
import { CREAM, DARK, GOLD, material, PAVING, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof, hipRoof } from '../../kit/roofs.ts';
import { airConditioner } from '../../kit/rooftop.ts';
import { flag, paving } from '../../kit/street.ts';
import { parked } from '../../kit/vehicle.ts';
import { cornice, door, glass, onWalls, pane, wallLamp, wallWindow } from '../../kit/walls.ts';
import fireTruck from '../vehicles/car-firetruck.ts';

const [WIDTH, DEPTH, HEIGHT] = [11.4, 8.6, 7.4];
const BRICK = material('#c2402f', { pattern: 'brick', size: 0.42 });
const RED = material('#e02f24', { gloss: 0.4, glow: '#ff5030', strength: 0.18 });
const TILES = material('#4c5a6a', { pattern: 'tile', size: 0.5 });

/** Three gates, one open with a fire engine rolling out, and a tower for drying hoses. */
export default function fireStation(model: Model): void {
  paving(model, [15.6, 15.6], material('#b5b2ab', { pattern: 'slab', size: 1.6 }));
  model.at({ x: 0.6, y: 0.16, z: -2.6 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], BRICK);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    const roof = cornice(model, [WIDTH, DEPTH], HEIGHT, CREAM, 0.8);
    flatRoof(model, [WIDTH + 0.6, DEPTH + 0.6], roof, BRICK, { height: 0.4, cap: CREAM });
    airConditioner(model, { x: 2, y: roof, z: -2 });
    drawHelmet(model, { x: 2.4, y: roof, z: 1.6 });
  });
  // The tower spans x -7.6 to -3.8 and the hall's left wall is at 0.6 - 5.7 = -5.1, so the two
  // overlap and leave no gap.
  model.at({ x: -5.7, y: 0.16, z: -5.7 }, () => drawTower(model));
  // The x of 0.6 repeats the hall's offset, which lines the engine up with the open gate at local
  // x 0. Move both together.
  parked(model, fireTruck, { x: 0.6, y: 0.16, z: 3.6, turn: -Math.PI / 2, scale: 0.74 });
  drawHydrant(model, { x: 6.6, y: 0.16, z: 6.5 });
  planter(model, { x: -6.7, z: 6.7, scale: 0.8 });
  flag(model, 6.5, '#f2c12e', { x: -6.6, z: 3.6 });
  hedge(model, [7.2, -6.8], [7.2, 1], 0.8, 0.7);
  for (const x of [-2.9, 4.1]) model.box([0.2, 0.03, 5.4], GOLD, { x: x - 0.2, y: 0.17, z: 4.8 });
}

function drawWall(model: Model, length: number, side: number): void {
  // Odd sides are the short walls, 8.6 long. A 1.5 wide window at 3.6 would reach 4.35 there, past
  // the corner at 4.3, hence the tighter 2.6.
  const columns = side % 2 ? [-2.6, 0, 2.6] : [-3.6, 0, 3.6];
  for (const x of columns) {
    wallWindow(model, [1.5, 1.6], { x, y: 5 }, { frame: WHITE, lintel: CREAM, bars: 2, lit: 0.85 });
    // Side 0 gets a gate per column. On side 2 the middle column has x 0, which is falsy, so it
    // falls through to the door.
    if (side === 0) drawGate(model, x, x === 0);
    else if (side !== 2 || x)
      wallWindow(model, [1.5, 1.7], { x, y: 1.3 }, { frame: WHITE, bars: 2, lit: 0.8 });
    else door(model, [1.5, 2.4], RED, {});
  }
  model.box([length, 0.35, 0.25], CREAM, { y: 4.3 });
  if (side) model.light(7, { y: 2.4, z: 2.2 }, '#ffb860', 1.1);
}

function drawGate(model: Model, x: number, isOpen: boolean): void {
  model.at({ x }, () => {
    model.box([3.3, 4.1, 0.2], CREAM);
    const inside = material('#4a3528', { glow: '#ffab4e', strength: 1.1 });
    // Centred on the frame's front face, the panel stands 0.05 proud of it. The rails and panes
    // sit further out again to stay visible.
    model.box([2.8, 3.7, 0.1], isOpen ? inside : RED, { z: 0.1 });
    if (!isOpen) {
      for (const y of [0.9, 1.8, 3.5]) model.box([2.8, 0.08, 0.1], DARK, { y, z: 0.14 });
      for (const left of [-0.88, 0, 0.88])
        pane(model, [0.72, 1], glass(model, { lit: 1 }), { x: left, y: 2.2, z: 0.18 });
    }
    // Gates are 3.6 apart, so 1.8 puts the lamp halfway to the next one.
    wallLamp(model, { x: 1.8, y: 3.6, z: 0.1 });
  });
}

function drawTower(model: Model): void {
  const height = 13.4;
  model.box([3.8, height, 3.8], BRICK);
  for (const y of [4.4, 9.4]) model.box([4.1, 0.3, 4.1], CREAM, { y });
  onWalls(model, [3.8, 3.8], () => {
    for (const y of [1.4, 5.4, 7.4]) wallWindow(model, [0.9, 1.3], { y }, { frame: WHITE, lit: 0.8 });
    for (const x of [-0.8, 0.8])
      wallWindow(model, [1, 2.2], { x, y: 10.2 }, { frame: CREAM, lit: 1, strength: 1.2 });
  });
  hipRoof(model, [3.8, 3.8], 2.6, TILES, { y: height }, { over: 0.5, trim: CREAM });
  model.ball(0.34, material('#ff5a40', { glow: '#ff4030', strength: 3 }), { y: height + 3 }, 1);
}

function drawHelmet(model: Model, place: Placement): void {
  const gold = material('#ffc93a', { gloss: 0.7, glow: '#ffb83a', strength: 0.55 });
  // The turn and scale come after the spread and replace whatever the caller gave for them.
  model.at({ ...place, turn: 0.5, scale: 1.35 }, () => {
    model.cylinder(1.2, 0.4, DARK, {}, 20);
    model.ball(1.3, RED, { y: 0.9, scale: [1, 1.05, 1.15] }, 3);
    model.cylinder([1.9, 1.5], 0.22, RED, { y: 0.6, scale: [0.9, 1, 1.15] }, 32);
    // The dome peaks at 0.9 + 1.3 * 1.05 = 2.27, so this comb starts inside it and ends at 2.45.
    model.box([0.24, 0.5, 2.6], gold, { y: 1.95 });
    model.slab(
      [
        [-0.55, 0],
        [0.55, 0],
        [0.7, 1],
        [0, 1.5],
        [-0.7, 1],
      ],
      0.22,
      gold,
      { y: 0.8, z: 1.5, tilt: -0.2 },
    );
  });
}

function drawHydrant(model: Model, place: Placement): void {
  model.at({ ...place, scale: 1.3 }, () => {
    model.cylinder(0.45, 0.15, PAVING, {}, 12);
    model.cylinder(0.28, 0.9, RED, { y: 0.1 }, 12);
    model.ball(0.3, RED, { y: 1 }, 1);
    model.bar([-0.45, 0.7, 0], [0.45, 0.7, 0], 0.13, GOLD);
  });
}
