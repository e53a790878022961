/*
 * Builds a restaurant from a kit block, with a roof terrace and a giant place setting on top and
 * parasols around it. The block calls drawGround for its ground storey walls and returns the roof
 * height, which both the terrace and the place setting need. All of these share the block's group,
 * while the street furniture is placed on the plot.
 */
import { block } from '../../kit/block.ts';
import { planter } from '../../kit/garden.ts';
import { CREAM, material, STEEL, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { parasol, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { awning, door, wallWindow } from '../../kit/walls.ts';
import { climber, stringLights } from '../../kit/yard.ts';

const WINE = '#a12f3c';
const WALL = material('#f0b678');
const DARK_WOOD = material('#6a3d28');
const SILVER = material('#eef2f5', { gloss: 0.9, glow: '#ffe0a6', strength: 0.75 });

/** A plate, fork and knife above a roof terrace with strings of lights. */
export default function restaurant(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -1.2, y: 0.16, z: -1.8 }, () => {
    const roof = block(model, {
      size: [10.8, 9.2],
      wall: WALL,
      floors: 1,
      ground: 3.9,
      style: { shutters: material('#3f7a5a'), flowers: true, lit: 0.9 },
      apart: 3.4,
      window: [1.2, 1.7],
      drawGround: (length, side) => drawGround(model, length, side),
    });
    drawTerrace(model, { y: roof });
    drawCover(model, { x: -1.6, y: roof, z: -2.6 });
  });
  parasol(model, WINE, { x: -5.6, z: 6 });
  parasol(model, WINE, { x: -1.6, z: 6.3 });
  parasol(model, WINE, { x: 6.2, z: -1.6 });
  cypress(model, { x: 6.6, z: -6.4, scale: 0.95 });
  cypress(model, { x: 5.2, z: 5.4, scale: 0.7 });
  planter(model, { x: 2, z: 6.6, scale: 0.7 });
  streetLamp(model, { x: 6.8, z: 2.4 });
}

function drawGround(model: Model, length: number, side: number): void {
  model.box([length, 0.8, 0.16], DARK_WOOD);
  const columns = [-length / 3, 0, length / 3];
  for (const x of columns) {
    // The middle column is a literal 0, so the exact comparison holds. Sides 0 and 2 get a door
    // there, and the odd sides get a third window.
    if (x === 0 && side % 2 === 0) door(model, [1.7, 2.7], DARK_WOOD, {}, CREAM);
    else wallWindow(model, [1.9, 1.9], { x, y: 1 }, { lit: 1, strength: 1.2, bars: 2, frame: DARK_WOOD });
  }
  for (const x of [-length / 4, length / 4]) model.light(7, { x, y: 2.3, z: 2.2 }, '#ffa950', 1.4);
  // The walls beyond side 1 stop here, so the awning and the climbing plant appear on two sides
  // only.
  if (side > 1) return;
  // The awning hangs at 3.9, the same value as ground in the block call, and has to follow it.
  awning(model, [length - 0.5, 1.8], WINE, { y: 3.9 }, { stripe: 1.2 });
  climber(model, [1.6, 7], { x: length / 2 - 0.6, z: 0.1 });
}

function drawTerrace(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([10.6, 0.1, 9], material('#b98050', { pattern: 'plank', size: 0.45 }));
    parasol(model, '#3f8a6a', { x: 3.2, y: 0.1, z: 2.3 });
    parasol(model, '#3f8a6a', { x: -3.4, y: 0.1, z: 2.7 });
    parasol(model, '#3f8a6a', { x: 3.5, y: 0.1, z: -2.3 });
    const posts = [
      [-5, 4.2],
      [5, 4.2],
      [5, -4.2],
      [-5, -4.2],
    ] as const;
    // The posts are listed around the edge, and the remainder joins the last to the first. In
    // another order the lights would cross the terrace.
    posts.forEach(([x, z], index) => {
      const [nextX, nextZ] = posts[(index + 1) % 4] as readonly [number, number];
      model.cylinder(0.09, 3.4, WHITE, { x, z }, 6);
      stringLights(model, [x, 3.3, z], [nextX, 3.3, nextZ], 0.6);
    });
    model.light(8, { y: 2.6, z: 1 }, '#ffb95e', 1.2);
  });
}

/** A plate on its edge, with a fork on the left and a knife on the right. */
function drawCover(model: Model, place: Placement): void {
  model.at({ ...place, turn: Math.PI / 4 }, () => {
    model.box([5.8, 0.5, 1], DARK_WOOD);
    model.at({ y: 2.7, tilt: Math.PI / 2 }, () => {
      // Three discs share one centre, each shifted back by half its thickness. The smaller ones
      // are thicker, so each stands out 0.05 beyond the one before on both faces.
      model.cylinder(2.1, 0.4, SILVER, { y: -0.2 }, 40);
      model.cylinder(1.75, 0.5, material(WINE, { glow: '#ff6a50', strength: 0.3 }), { y: -0.25 }, 40);
      model.cylinder(1.45, 0.6, SILVER, { y: -0.3 }, 40);
    });
    model.at({ x: -2.9, y: 0.5 }, () => {
      model.box([0.32, 2.6, 0.3], SILVER);
      model.box([1.25, 0.6, 0.3], SILVER, { y: 2.5 });
      // The prongs start at 3, inside the crosspiece that reaches from 2.5 to 3.1, so the fork
      // looks like one piece.
      for (const x of [-0.48, 0, 0.48]) model.box([0.26, 1.7, 0.3], SILVER, { x, y: 3 });
    });
    model.at({ x: 2.9, y: 0.5 }, () => {
      model.box([0.36, 2.2, 0.34], STEEL);
      // The blade begins 0.1 below the end of the handle to hide the joint. Its left edge is
      // straight, and the right one bulges to 0.5.
      model.slab(
        [
          [-0.35, 2.1],
          [0.35, 2.1],
          [0.5, 3.4],
          [0.3, 4.5],
          [-0.35, 4.8],
        ],
        0.3,
        SILVER,
      );
    });
  });
}
