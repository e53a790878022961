/*
 * Builds an underground station entrance as a glass tunnel with a train, stairs and a round sign.
 * The curve of the tunnel comes from `arc` alone: the panes, the ribs and the closed back wall all
 * ask it for points with the same step count, so they fit together when the radius or the number
 * of steps changes. Vault, train and stairs share one local frame whose floor is at height 0.5,
 * while the sign and the street furniture are placed on the plot itself.
 */
import { planter } from '../../kit/garden.ts';
import { DARK, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { glass, pane, wallWindow } from '../../kit/walls.ts';

/**
 * WIDTH is twice RADIUS. The floor uses the first and the walls and the vault use the second, so
 * they must change together.
 */
const [WIDTH, LENGTH, RADIUS] = [9.4, 12, 4.7];
const BLUE = material('#2c6cc4', { glow: '#3c84ff', strength: 0.35 });
const LIGHT = material('#fff7e0', { glow: '#ffe6b0', strength: 2 });
const STONE = material('#dcd3c2', { pattern: 'stone', size: 0.6 });
const ARCS = 9;

/** A glass vault over the platform, with the front of a train. */
export default function metro(model: Model): void {
  paving(model, [15.6, 15.6], material('#c3bcae', { pattern: 'slab', size: 1.2 }));
  model.at({ x: -1.6, y: 0.16, z: -1.3 }, () => {
    drawVault(model);
    drawTrain(model, { x: -1.9, z: 2.6 });
    drawStairs(model, { x: 2.2, z: LENGTH / 2 + 0.2 });
  });
  drawSign(model, { x: 5.4, z: 5.8 });
  roundTree(model, { x: 5.8, z: -5.6, scale: 0.62 });
  bench(model, { x: 5.2, y: 0.16, z: -1.6, turn: Math.PI / 2 });
  planter(model, { x: 5.4, z: 1.6, scale: 0.85 });
  streetLamp(model, { x: 6.9, z: 0.2 });
  streetLamp(model, { x: -7, z: 7 });
}

/**
 * Gives a point on the vault, from the left wall to the right one. Step 0 is at x -4.7 and step 9
 * at x 4.7, both at height 2.4, which is the top of the side walls. The factor 0.92 flattens the
 * curve a little, so the crown would be at 6.72.
 */
function arc(step: number, radius: number): FlatPoint {
  const angle = Math.PI * (1 - step / ARCS);
  return [radius * Math.cos(angle), 2.4 + radius * 0.92 * Math.sin(angle)];
}

function drawVault(model: Model): void {
  const half = LENGTH / 2;
  for (const side of [-1, 1]) {
    model.box([0.5, 2.4, LENGTH], STONE, { x: side * RADIUS });
    // The turn has the sign of the side, so the windows of both walls look outwards.
    model.at({ x: side * (RADIUS + 0.25), turn: (side * Math.PI) / 2 }, () => {
      for (const x of [-4, 0, 4])
        wallWindow(model, [2.6, 1.1], { x, y: 0.7 }, { lit: 1, bars: 1, frame: BLUE });
    });
  }
  for (let bay = 0; bay < 6; bay++) {
    // Each bay is 2 long, and bay 0 runs from -6 to -4.
    const [back, front] = [-half + (bay * LENGTH) / 6, -half + ((bay + 1) * LENGTH) / 6];
    for (let step = 0; step < ARCS; step++) {
      const [[x, y], [toX, toY]] = [arc(step, RADIUS), arc(step + 1, RADIUS)];
      // The glass is made anew for each pane, and then its colour is replaced by one blue while
      // its other values are kept.
      const sky = glass(model, { lit: 0.75, strength: 0.8 });
      const paint = { ...sky, color: material('#86c4e0').color };
      model.quad([x, y, front], [toX, toY, front], [toX, toY, back], [x, y, back], paint, true);
    }
  }
  // Six bays need seven ribs, hence the `<=`. The remainder is 0 for ribs 0 and 6, so both ends
  // get the thick blue frame.
  for (let rib = 0; rib <= 6; rib++) {
    const z = -half + (rib * LENGTH) / 6;
    const thick = rib % 6 ? 0.12 : 0.3;
    for (let step = 0; step < ARCS; step++) {
      // The ribs use a radius 0.08 larger than the glass, so they lie on top of the panes and
      // cover the joints.
      const [[x, y], [toX, toY]] = [arc(step, RADIUS + 0.08), arc(step + 1, RADIUS + 0.08)];
      model.bar([x, y, z], [toX, toY, z], thick, rib % 6 ? WHITE : BLUE, 6);
    }
  }
  // Nine steps leave a flat facet at the crown instead of a point, and the ridge beam rests along
  // its middle.
  model.box([0.5, 0.3, LENGTH + 0.4], BLUE, { y: 2.4 + RADIUS * 0.92 });
  model.box([WIDTH, 0.5, LENGTH], STONE);
  for (const z of [-3, 1, 5]) model.light(8, { y: 4, z }, '#ffbe68', 1.3);
  drawBackWindows(model, -half);
}

function drawBackWindows(model: Model, z: number): void {
  model.at({ z, turn: Math.PI }, () => {
    // The arc runs from left to right, and the two added points go down to the floor and back,
    // which closes the outline.
    model.slab(
      Array.from({ length: ARCS + 1 }, (_, step) => arc(step, RADIUS)).concat([
        [RADIUS, 0],
        [-RADIUS, 0],
      ]),
      0.3,
      STONE,
    );
    // Zero counts as false, so the middle window gets the larger height, where the arch is
    // highest.
    for (const x of [-2.6, 0, 2.6])
      pane(model, [2, x ? 2.6 : 3.8], glass(model, { lit: 1 }), { x, y: 1.4, z: 0.2 });
  });
}

/** Faces +z. */
function drawTrain(model: Model, place: Placement): void {
  const red = material('#e2402f', { gloss: 0.6, glow: '#ff6040', strength: 0.2 });
  model.at(place, () => {
    // The rails lie on the station floor, whose top is at 0.5.
    for (const x of [-0.9, 0.9]) model.box([0.2, 0.2, 9], STEEL, { x, y: 0.5, z: 0.6 });
    model.cushion([3, 3.2, 8], WHITE, { y: 0.8 }, 0.45);
    // The stripe is 0.06 wider than the body, so it shows on both flanks.
    model.box([3.06, 0.7, 7.2], red, { y: 1.3 });
    model.cushion([2.4, 1.2, 0.2], material('#27445c', { gloss: 0.9 }), { y: 2.3, z: 3.95 }, 0.08);
    model.cushion([2.7, 0.9, 0.2], red, { y: 1.1, z: 3.95 }, 0.08);
    for (const x of [-0.9, 0.9]) model.ball(0.22, LIGHT, { x, y: 1.5, z: 4.08 }, 1);
    model.box([1.2, 0.3, 0.1], LIGHT, { y: 3.5, z: 3.8 });
    for (const z of [-2.2, 0, 2.2]) {
      // One glass is shared by the two windows that face each other, so they light up alike.
      const window = glass(model, { lit: 1 });
      for (const side of [-1, 1])
        pane(model, [1.5, 1], window, { x: side * 1.54, y: 2.3, z, turn: (side * Math.PI) / 2 });
    }
    model.light(6, { y: 1.4, z: 6.2 }, '#ffe2a8', 1.2);
  });
}

function drawStairs(model: Model, place: Placement): void {
  model.at(place, () => {
    // The top step is at 0.36 + 0.14 = 0.5, level with the floor. Each next one is 0.12 lower and
    // 0.4 further out, down to 0, and the extra 0.02 of thickness closes the gaps.
    for (let step = 0; step < 4; step++)
      model.box([3.6, 0.14, 0.4], STONE, { y: 0.36 - step * 0.12, z: 0.2 + step * 0.4 });
    for (const x of [-1.9, 1.9]) {
      model.bar([x, 1.4, 0], [x, 0.9, 1.7], 0.09, DARK);
      model.cylinder(0.08, 0.9, DARK, { x, z: 1.7 }, 6);
    }
  });
}

function drawSign(model: Model, place: Placement): void {
  model.at({ ...place, turn: Math.PI / 4 }, () => {
    model.cylinder(0.2, 4.6, DARK, {}, 10);
    model.at({ y: 6 }, () => {
      // The tilt lays the upright cylinder on its side to make a disc. Its own offset of -0.2 is
      // half the thickness and centres the disc on the pole.
      model.at({ tilt: Math.PI / 2 }, () => model.cylinder(1.75, 0.4, BLUE, { y: -0.2 }, 36));
      model.ring(1.75, 0.16, LIGHT);
      model.cushion([1.7, 2, 0.7], LIGHT, { y: -0.85 }, 0.3);
      // The blue parts are 0.8 deep and the white body is 0.7, so they stick out on both faces and
      // the sign reads from either side.
      for (const x of [-0.36, 0.36]) model.box([0.56, 0.7, 0.8], BLUE, { x, y: 0.15 });
      for (const x of [-0.45, 0.45]) model.box([0.3, 0.3, 0.8], BLUE, { x, y: -0.5 });
    });
    model.light(5, { y: 4 }, '#ffcf90', 0.9);
  });
}
