import type { View } from '../../catalogue.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const RED = material('#e5392f', { gloss: 0.5, glow: '#ff3a2a', strength: 0.25 });
const LAWN = material('#62b03e', { pattern: 'lawn', size: 1.2 });
const HEAD = 9.4;
const HEAD_HEIGHT = 27;
const HOMES = [
  ['#f7efe0', '#3f8f86'],
  ['#9fd0e0', '#4a5f86'],
  ['#f6cf7a', '#c9503a'],
  ['#f2e4d0', '#d8563f'],
  ['#f0b0a0', '#5f6f8a'],
  ['#cfe6c0', '#a0603a'],
] as const;

/** A huge map pin on a green roof with small houses. It faces the viewer in both views. */
export default function realty(model: Model, { turn }: View): void {
  square(model);
  model.at({ x: -3, z: -3 }, () => {
    const roof = drawHall(model);
    model.at({ y: roof }, () => {
      drawPin(model, Math.PI / 4 + (turn ? Math.PI : 0));
      for (const [index, [x, , z]] of ringOf(6, 13, 0, { turn: Math.PI / 12 }).entries()) {
        drawHome(model, index, {
          x,
          z,
          turn: Math.atan2(x, z) > 2.4 || Math.atan2(x, z) < -0.9 ? Math.PI / 2 : 0,
        });
      }
      for (const [x, , z] of ringOf(6, 14.2, 0, { turn: -Math.PI / 12 }))
        roundTree(model, { x, z, scale: 0.5 });
    });
  });
  frontGardens(model, 18.4, [12, 6]);
}

/** A round office building with a lawn on top. Returns the height of the lawn. */
function drawHall(model: Model): number {
  const [radius, bottom, height] = [17.4, 0.6, 6.4];
  model.cylinder([19, 18.4], bottom, WHITE, {}, 48);
  const rings = [0, 0.5, 1].map((part) => ringOf(44, radius, bottom + part * height));
  glassSkin(model, rings, () => tintedGlass(model, { tint: '#4fa8b8', lit: 0.85, light: WARM_LIGHT }));
  for (const [x, , z] of ringOf(22, radius + 0.1, 0))
    model.bar([x, 0, z], [x, bottom + height, z], 0.3, WHITE, 6);
  model.ring(radius + 0.1, 0.25, WHITE, { y: bottom + height / 2, tilt: Math.PI / 2 });
  model.cylinder(radius + 1, 0.9, RED, { y: bottom + height }, 48);
  model.cylinder(radius + 0.5, 0.2, LAWN, { y: bottom + height + 0.8 }, 48);
  for (const [x, , z] of ringOf(8, radius + 2.4, 0)) model.light(9, { x, y: 3, z }, '#ffbe70', 1.1);
  return bottom + height + 1;
}

function drawPin(model: Model, facing: number): void {
  const profile: FlatPoint[] = [[0.7, 0]];
  const tangent = Math.acos(HEAD / HEAD_HEIGHT);
  for (let step = 0; step <= 18; step++) {
    const angle = -Math.PI / 2 + tangent + (step / 18) * (Math.PI - tangent);
    profile.push([Math.max(0.01, HEAD * Math.cos(angle)), HEAD_HEIGHT + HEAD * Math.sin(angle)]);
  }
  model.revolve(profile, RED, {}, 48);
  model.cylinder([2.6, 1.6], 1, WHITE);
  drawRows(model);
  model.at({ y: HEAD_HEIGHT, turn: facing }, () => {
    const disc = material('#fff8ea', { glow: '#ffd9a0', strength: 1.2 });
    model.at({ tilt: Math.PI / 2 }, () => model.cylinder(HEAD * 0.6, HEAD * 1.02, disc, {}, 40));
    drawSign(model, HEAD * 1.04);
  });
  model.light(12, { x: 7, y: HEAD_HEIGHT, z: 7 }, '#ffd0a0', 0.9);
}

/** Windows around the shaft, which widens upwards. */
function drawRows(model: Model): void {
  for (const y of [6.4, 8.8, 11.2, 13.6, 16]) {
    const radius = 1 + 0.345 * y;
    const count = Math.round(radius * 3);
    for (let window = 0; window < count; window++) {
      model.at({ y, turn: (window / count) * 2 * Math.PI }, () =>
        wallWindow(model, [0.9, 1.2], { z: radius }, { bars: 0, lit: 0.7, frame: shaded(RED, 0.8) }),
      );
    }
  }
}

function drawSign(model: Model, z: number): void {
  const house: FlatPoint[] = [
    [-2.7, -3],
    [2.7, -3],
    [2.7, 0.4],
    [3.9, 0.4],
    [0, 4],
    [-3.9, 0.4],
    [-2.7, 0.4],
  ];
  model.slab(house, 0.5, RED, { z });
  model.box([1.5, 2.6, 0.6], WHITE, { y: -3, z });
}

function drawHome(model: Model, index: number, place: Placement): void {
  const [wall, roof] = cycle(HOMES, index);
  model.at({ scale: 1.05, ...place }, () => {
    model.box([4.6, 3, 3.8], material(wall, { pattern: 'siding', size: 0.35 }));
    onWalls(model, [4.6, 3.8], (length, side) => {
      const windows = side ? [0] : [-1.4, 1.4];
      for (const x of windows) wallWindow(model, [0.9, 1.2], { x, y: 1 }, { lit: 0.9 });
      if (!side) door(model, [0.9, 1.8], material('#b0503a'), {});
      model.box([length, 0.3, 0.3], WHITE);
    });
    gableRoof(
      model,
      [4.6, 3.8],
      2.2,
      material(roof, { pattern: 'tile', size: 0.45 }),
      material(wall),
      { y: 3 },
      { over: 0.45 },
    );
    bush(model, { x: 2.6, z: 2.4, scale: 0.45 });
  });
}
