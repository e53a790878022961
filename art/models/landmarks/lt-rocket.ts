import { cycle } from '../../kit/lists.ts';
import { CONCRETE, DARK, GOLD, material, STEEL, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { mast } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';

const RED = material('#dd3d30', { gloss: 0.4 });
const SHELL = material('#f6f2e8', { gloss: 0.45 });
const SMOKE = material('#f3f0ea');
const FLAME = material('#ffb13a', { glow: '#ff8a1e', strength: 2.6 });
const BODY: FlatPoint[] = [
  [2.2, 0],
  [3.3, 2.4],
  [4.1, 7],
  [4.35, 12],
  [4.2, 18],
  [3.6, 24],
  [2.9, 27.4],
];
const NOSE: FlatPoint[] = [
  [2.95, 27.4],
  [2.15, 30.4],
  [1.2, 33],
  [0.3, 35.2],
  [0.01, 35.6],
];

/** A rocket with round windows on its launch pad, with smoke below. */
export default function rocket(model: Model): void {
  paving(model, [15.6, 15.6], CONCRETE);
  drawPad(model);
  model.at({ y: 4 }, () => {
    model.revolve(BODY, SHELL, {}, 40);
    model.revolve(NOSE, RED, {}, 40);
    for (const [y, radius] of [
      [6.2, 4.05],
      [21.4, 3.95],
      [27.2, 3],
    ] as const) {
      model.ring(radius, 0.24, y === 6.2 ? GOLD : RED, { y, tilt: Math.PI / 2 });
    }
    for (let fin = 0; fin < 4; fin++) model.at({ turn: (fin * Math.PI) / 2 }, () => drawFin(model));
    drawWindows(model);
    model.cylinder([2.6, 1.7], 1.6, DARK, { y: -1.4 }, 24);
    mast(model, 2, { y: 35.4 });
  });
  drawGantry(model, { x: -5.9, z: 5.9 });
  streetLamp(model, { x: 3.4, z: 7.2 });
  streetLamp(model, { x: 7, z: -6.9 });
}

function drawFin(model: Model): void {
  const outline: FlatPoint[] = [
    [3.2, 8.4],
    [5.3, 5.6],
    [6.6, 0.4],
    [6.4, -3.4],
    [4.9, -0.8],
    [2.8, 1],
  ];
  model.slab(outline, 0.7, RED, {}, 0.16);
}

/** Rows of round windows. The large ones face the viewer. */
function drawWindows(model: Model): void {
  for (const [row, [y, out]] of (
    [
      [9.4, 4.3],
      [12.6, 4.36],
      [15.8, 4.3],
      [19, 4.12],
      [24.4, 3.52],
    ] as const
  ).entries()) {
    for (let window = 0; window < 12; window++) {
      const isLit = model.random() < 0.72;
      const pane = material('#3f6f95', {
        gloss: 0.8,
        glow: isLit ? cycle(['#ffa838', '#ffc46a', '#ff9c26'], window) : '#27406b',
        strength: isLit ? 2.2 : 0.1,
      });
      model.at({ y, turn: ((window + (row % 2) / 2) / 12) * 2 * Math.PI }, () =>
        model.at({ z: out - 0.12, tilt: Math.PI / 2 }, () => {
          model.cylinder(0.78, 0.24, STEEL, {}, 16);
          model.cylinder(0.56, 0.32, pane, {}, 16);
        }),
      );
    }
  }
}

function drawPad(model: Model): void {
  model.cylinder([7.6, 7.2], 0.9, STEEL, { y: 0.1 }, 8);
  model.cylinder(6.4, 0.1, DARK, { y: 1 }, 32);
  model.at({ y: 1 }, () => {
    model.cylinder([0.4, 1.7], 1.8, FLAME, {}, 16);
    for (let cloud = 0; cloud < 60; cloud++) {
      const angle = cloud * 2.4;
      const reach = 1.6 + (cloud / 60) * 4.6;
      const size = 1.3 - 0.5 * (cloud / 60) + 0.5 * model.random();
      model.ball(size, SMOKE, { x: reach * Math.cos(angle), y: size * 0.4, z: reach * Math.sin(angle) });
    }
    model.light(9, { x: 3, y: 2.5, z: 3 }, '#ff9a3a', 2);
  });
}

function drawGantry(model: Model, place: Placement): void {
  const [half, storeys, height] = [1.3, 9, 3.3];
  const cabin = material('#ffd795', { glow: '#ffb64e', strength: 2 });
  const beam = material('#c9553c');
  model.at(place, () => {
    for (const x of [-half, half]) {
      for (const z of [-half, half]) model.bar([x, 0, z], [x, storeys * height, z], 0.2, beam, 6);
    }
    for (let storey = 1; storey <= storeys; storey++) {
      const y = storey * height;
      model.box([2 * half + 0.5, 0.22, 2 * half + 0.5], beam, { y });
      for (const turn of [0, Math.PI / 2, Math.PI, -Math.PI / 2]) {
        model.at({ y: y - height, turn }, () =>
          model.bar([-half, 0, half], [half, height, half], 0.12, beam, 5),
        );
      }
      if (storey % 3 === 1) model.box([1.6, 2, 1.6], cabin, { y: y - 2.6 });
    }
    for (const y of [5 * height, 7 * height]) {
      model.at({ y, turn: Math.PI / 4 }, () => model.box([5.4, 0.9, 1.1], WHITE, { x: 2.6 }));
    }
    mast(model, 3, { y: storeys * height });
  });
}
