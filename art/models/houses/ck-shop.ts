/*
 * Models a shop with a flat on top and two oversized groceries as roof signs. The shop, flat, milk
 * and bread share the frame of the building, so they move together, while the crates and street
 * furniture are placed on the plot. The wall number decides between a shop front with awning and
 * lights and a plain back wall. Heights build on each other: walls, white slab, then what stands
 * on it.
 */
import { flowerBed, planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { hipRoof } from '../../kit/roofs.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { awning, door, onWalls, wallWindow } from '../../kit/walls.ts';

const WIDTH = 10.4;
const DEPTH = 8;
const WALL = material('#fbe3b4');
const GREEN = material('#2f8a5a');
const TILES = material('#c9563a', { pattern: 'tile', size: 0.6 });
const FRUIT = ['#e8402c', '#f59b22', '#7fb93c', '#f7d23e', '#8e4a9e'];

/** Huge milk and bread on the roof, crates outside, and a bench. */
export default function cornerStore(model: Model): void {
  paving(model, [15.4, 15.4]);
  model.at({ x: -0.8, y: 0.16, z: -1.8 }, () => {
    model.box([WIDTH, 3.9, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (length, side) =>
      side < 2 ? drawFront(model, length, side) : drawBack(model),
    );
    model.box([WIDTH + 0.5, 0.35, DEPTH + 0.5], WHITE, { y: 3.9 });
    // The slab ends at y 3.9 + 0.35 = 4.25. The flat starts at 4.2 and so is sunk into it, while
    // the milk and bread stand on its surface.
    model.at({ x: -2.4, z: -1, y: 4.2 }, () => drawFlat(model));
    drawMilk(model, { x: 3.1, y: 4.25, z: 1.7 });
    drawBread(model, { x: 3.2, y: 4.25, z: -2 });
  });
  for (let crate = 0; crate < 4; crate++) drawCrate(model, crate, { x: -5.4 + crate * 1.5, z: 4.2 });
  bench(model, { x: 3.2, y: 0.16, z: 5.8 });
  planter(model, { x: 6.4, z: 6.4, scale: 0.8 });
  roundTree(model, { x: 6.3, z: -5.4, scale: 0.6 });
  streetLamp(model, { x: 6.7, z: 2 });
  flowerBed(model, [3, 0.8], { x: -5, y: 0.1, z: 6.7 }, 18);
}

function drawFront(model: Model, length: number, side: number): void {
  model.box([length, 0.7, 0.16], GREEN, { z: 0.06 });
  const columns = side ? [-2, 2] : [-3.2, 0, 3.2];
  for (const x of columns) {
    // The middle column, x 0, exists on side 0 alone and becomes the door. The empty placement
    // leaves it at the centre of the wall.
    if (!side && !x) door(model, [1.6, 2.5], GREEN, {}, GREEN);
    else wallWindow(model, [2.3, 1.8], { x, y: 0.9 }, { frame: GREEN, lit: 1, strength: 1.25, bars: 2 });
  }
  awning(model, [length - 0.2, 1.7], '#2f9a62', { y: 3.6 }, { stripe: 1, drop: 0.6 });
  for (const x of [-length / 3, length / 3]) model.light(6, { x, y: 2.2, z: 2 }, '#ffb45c', 1.2);
}

function drawBack(model: Model): void {
  for (const x of [-2, 2]) wallWindow(model, [1.3, 1.4], { x, y: 1.3 }, { bars: 2, lit: 1, frame: GREEN });
}

/** The shopkeeper's flat above the shop. */
function drawFlat(model: Model): void {
  const [width, depth] = [5.2, 5.4];
  model.box([width, 2.9, depth], WALL);
  onWalls(model, [width, depth], () => {
    for (const x of [-1.2, 1.2])
      wallWindow(model, [1.1, 1.5], { x, y: 0.7 }, { bars: 2, lit: 0.9, shutters: GREEN, flowers: true });
  });
  hipRoof(model, [width, depth], 1.9, TILES, { y: 2.9 }, { over: 0.5 });
}

function drawMilk(model: Model, place: Placement): void {
  const milk = material('#ffffff', { gloss: 0.6, glow: '#ffe9c4', strength: 0.65 });
  model.at(place, () => {
    model.cylinder(1.3, 0.3, DARK, {}, 20);
    // The points are pairs of radius and height, turned around the upright axis. The outline
    // starts at 0.3, on top of the dark base, and narrows from 3.2 to form the neck.
    model.revolve(
      [
        [1.2, 0.3],
        [1.25, 0.6],
        [1.25, 3.2],
        [1.1, 3.7],
        [0.62, 4.6],
        [0.6, 5.2],
      ],
      milk,
      {},
      24,
    );
    // The label is 0.03 wider than the bottle and lies within its straight part, from 0.6 to 3.2.
    // Both have 24 sides, so the bottle does not poke through.
    model.cylinder(1.28, 1.1, material('#2f8fd0', { glow: '#3f9fe0', strength: 0.4 }), { y: 1.3 }, 24);
    model.cylinder([0.76, 0.7], 0.5, material('#f0402f', { glow: '#ff5040', strength: 0.4 }), { y: 5.1 }, 18);
  });
}

function drawBread(model: Model, place: Placement): void {
  const crust = material('#d98a3c', { glow: '#ffb050', strength: 0.35 });
  model.at({ ...place, turn: 0.5 }, () => {
    // The loaf has a half height of 1 around y 0.9, so its lowest 0.1 is below the roof surface
    // and it does not balance on a point.
    model.ball(1, crust, { y: 0.9, scale: [2.1, 1, 1.1] }, 3);
    for (const x of [-1, -0.2, 0.6])
      model.ball(1, material('#f7d9a0'), { x: x + 0.2, y: 1.55, turn: 0.5, scale: [0.16, 0.36, 0.75] }, 1);
  });
}

function drawCrate(model: Model, crate: number, place: Placement): void {
  // The y here replaces the one in place, so crates stand on the paving at 0.16.
  model.at({ ...place, y: 0.16 }, () => {
    model.box([1.3, 0.9, 1], WOOD);
    for (let fruit = 0; fruit < 12; fruit++) {
      // The fruit fills 4 columns and 3 rows. Fruit 7 is in column 3 and row 1, which gives x 0.45
      // and z 0.
      const [x, z] = [-0.45 + (fruit % 4) * 0.3, -0.3 + Math.floor(fruit / 4) * 0.3];
      model.ball(
        0.2,
        material(cycle(FRUIT, crate), { gloss: 0.3 }),
        { x, y: 0.98 + 0.1 * model.random(), z },
        1,
      );
    }
  });
}
