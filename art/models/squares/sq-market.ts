import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { stringLights } from '../../kit/yard.ts';

const GROUND = material('#d9c3a0', { pattern: 'stone', size: 0.9 });
const FRUIT = ['#e8402c', '#f59b22', '#7fb93c', '#f7d23e', '#8e4a9e'];
const WARM = material('#ffe2ae', { glow: '#ffbe62', strength: 1.8 });

/** Three stalls with fruit, cheese and a steaming pot, and strings of lights. */
export default function marketStalls(model: Model): void {
  paving(model, [15.7, 15.7], GROUND);
  stall(model, '#e0402f', { x: -3.6, z: -4.6 }, () => drawCrates(model));
  stall(model, '#2f9f6a', { x: 4.4, z: -4 }, () => drawCheese(model));
  stall(model, '#f0a02a', { x: -3.6, z: 3.4 }, () => drawKitchen(model));
  for (const [x, z] of [
    [3.2, 3],
    [5.4, 5.6],
  ] as const)
    drawTable(model, { x, z });
  const poles: Point[] = [
    [-7.2, 6.2, 7.2],
    [7.2, 6.2, 7.2],
    [7.2, 6.2, -7.2],
  ];
  for (const [x, , z] of poles) model.cylinder(0.14, 6.3, WOOD, { x, z }, 8);
  for (const [index, to] of poles.slice(1).entries()) stringLights(model, poles[index] as Point, to, 1);
  stringLights(model, [-7.2, 6.2, 7.2], [7.2, 6.2, -7.2], 0.5);
  model.light(11, { x: 3, y: 5, z: 4 }, '#ffc070', 1.3);
  streetLamp(model, { x: 0.6, z: 6.9 });
}

function stall(model: Model, color: string, place: Placement, drawGoods: () => void): void {
  const width = 6.2;
  const stripes = 8;
  const stripe = (width + 0.6) / stripes;
  const [front, back] = [0.7, -2.3];
  const [eaves, ridge] = [4.6, 5.7];
  model.at(place, () => {
    for (const x of [-width / 2, width / 2]) {
      model.box([0.24, eaves, 0.24], WOOD, { x, z: front - 0.2 });
      model.box([0.24, ridge, 0.24], WOOD, { x, z: back + 0.3 });
    }
    for (let index = 0; index < stripes; index++) {
      const cloth = index % 2 ? WHITE : material(color);
      const left = index * stripe - (width + 0.6) / 2;
      const right = left + stripe;
      const hem = (top: number) => top - 0.6;
      model.quad(
        [left, eaves, front],
        [right, eaves, front],
        [right, ridge, back],
        [left, ridge, back],
        cloth,
      );
      model.quad(
        [left, hem(eaves), front],
        [right, hem(eaves), front],
        [right, eaves, front],
        [left, eaves, front],
        cloth,
      );
      model.quad(
        [right, hem(ridge), back],
        [left, hem(ridge), back],
        [left, ridge, back],
        [right, ridge, back],
        cloth,
      );
    }
    model.box([width, 1.5, 1.9], WOOD, { z: 1.5 });
    model.box([width - 0.2, 0.3, 1.2], shaded(WOOD, 1.3), { y: 2.2, z: -1.6 });
    model.box([width - 0.4, 2.2, 0.2], WARM, { y: 1.9, z: -1.9 });
    model.box([width, 4, 0.2], WOOD, { y: 0.9, z: -2.05 });
    model.light(7, { y: 2.9, z: 3 }, '#ffb85a', 1.5);
    model.at({ y: 1.5, z: 1.5 }, drawGoods);
  });
}

function drawCrates(model: Model): void {
  for (let crate = 0; crate < 4; crate++) {
    model.at({ x: -2.2 + crate * 1.5, tilt: 0.15 }, () => {
      model.box([1.35, 0.4, 1.5], shaded(WOOD, 1.4));
      for (let piece = 0; piece < 16; piece++) {
        const paint = shaded(material(cycle(FRUIT, crate), { gloss: 0.3 }), 0.85 + 0.3 * model.random());
        const at = { x: -0.45 + 0.3 * (piece % 4), y: 0.5, z: -0.5 + 0.33 * Math.floor(piece / 4) };
        model.ball(0.22, paint, at, 1);
      }
    });
  }
}

function drawCheese(model: Model): void {
  for (let cheese = 0; cheese < 6; cheese++) {
    const paint = material(cycle(['#f7c93a', '#f3e2a8', '#e2742f'], cheese), { gloss: 0.2 });
    const at = { x: -2.1 + (cheese % 3) * 1.9, y: cheese < 3 ? 0 : 0.45, z: cheese < 3 ? 0.2 : -0.15 };
    model.cylinder(0.72, 0.45, paint, at, 18);
  }
}

function drawKitchen(model: Model): void {
  model.cylinder([0.8, 0.95], 0.9, STEEL, { x: -1.6 }, 16);
  model.cylinder(
    0.86,
    0.06,
    material('#e0662a', { glow: '#ff9a45', strength: 0.8 }),
    { x: -1.6, y: 0.88 },
    16,
  );
  for (let puff = 0; puff < 4; puff++)
    model.ball(0.34 + 0.1 * puff, WHITE, { x: -1.6 + 0.18 * Math.sin(puff * 2), y: 1.5 + puff * 0.1 }, 1);
  model.box([2.6, 0.5, 1.3], DARK, { x: 1.2 });
  for (let skewer = 0; skewer < 5; skewer++)
    model.bar([0.2 + skewer * 0.5, 0.6, -0.6], [0.2 + skewer * 0.5, 0.6, 0.6], 0.17, material('#b8562c'), 6);
  model.box([2.4, 0.12, 1.1], WARM, { x: 1.2, y: 0.45 });
}

function drawTable(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.12, 1.7, DARK, {}, 6);
    model.cylinder(1.05, 0.14, WHITE, { y: 1.6 }, 18);
    model.cylinder(0.26, 0.3, material('#ffcf3a'), { x: 0.3, y: 1.74, z: 0.1 }, 10);
    model.cylinder(0.4, 0.1, material('#d8623a'), { x: -0.4, y: 1.74, z: -0.1 }, 10);
  });
}
