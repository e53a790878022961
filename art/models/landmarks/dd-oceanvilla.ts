import { pool } from '../../kit/garden.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { parasol, paving } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const SAND = material('#f2dca8', { pattern: 'rough' });
const SHELL = material('#fdfaf2', { gloss: 0.25 });
const CORAL = material('#ff9f8a', { gloss: 0.25 });
const RAIL = material('#a8e4ec', { gloss: 0.6 });
const FLOOR = 3.1;
/** Round floors, each smaller and further back. */
const DECKS = [
  { radius: 5.6, x: -1.2, z: -1.6 },
  { radius: 4.5, x: -1.9, z: -2.2 },
  { radius: 3.2, x: -2.4, z: -2.8 },
];

/** Round white terraces with a scallop on top. */
export default function oceanVilla(model: Model): void {
  paving(model, [15.7, 15.7], SAND);
  for (const [level, deck] of DECKS.entries())
    drawDeck(model, deck.radius, { x: deck.x, y: 0.2 + level * FLOOR, z: deck.z });
  model.at({ x: -2.4, y: 0.4 + 3 * FLOOR, z: -2.8 }, () => drawShellRoof(model));
  model.cylinder(4.2, 0.24, WOOD, { x: 3, z: 4 }, 32);
  pool(model, [4.8, 2.4], { x: 3.2, y: 0.16, z: 4.6, turn: Math.PI / 4 });
  parasol(model, '#2fb0c4', { x: 1.2, y: 0.2 + FLOOR, z: 2.2, scale: 0.85 });
  parasol(model, '#ff9a5a', { x: 6.3, y: 0.2, z: 0.6, scale: 0.9 });
  palmTree(model, { x: -6.4, z: 5.4, scale: 0.95 });
  palmTree(model, { x: 6.4, z: -5, scale: 1.05 });
  palmTree(model, { x: -4.9, z: 6.8, scale: 0.7 });
  bush(model, { x: 6.8, z: -1.8, scale: 0.6 });
  for (const [x, color] of [
    [-2.6, '#ff6f5a'],
    [-1.7, '#ffd23f'],
  ] as const) {
    drawSurfboard(model, color, { x, y: 0.1, z: 6.6, turn: 0.4, tilt: -0.16 });
  }
}

/** Glass rooms between two white discs. The upper one is a terrace. */
function drawDeck(model: Model, radius: number, place: Placement): void {
  const sides = 28;
  model.at(place, () => {
    model.cylinder(radius + 0.5, 0.35, SHELL, {}, 40);
    const rings = [0.35, FLOOR - 0.1].map((y) => ringOf(sides, radius - 0.9, y));
    glassSkin(model, rings, () => tintedGlass(model, { tint: '#38a8c8', lit: 0.9, light: WARM_LIGHT }));
    for (const [x, , z] of ringOf(sides / 2, radius - 0.85, 0))
      model.cylinder(0.09, FLOOR - 0.4, WHITE, { x, y: 0.35, z }, 5);
    model.cylinder([radius + 0.2, radius + 0.5], 0.3, SHELL, { y: FLOOR - 0.25 }, 40);
    model.skin([ringOf(40, radius + 0.42, FLOOR), ringOf(40, radius + 0.42, FLOOR + 0.75)], RAIL);
    model.ring(radius + 0.42, 0.08, WHITE, { y: FLOOR + 0.78, tilt: Math.PI / 2 });
    model.light(7, { x: 2, y: 1.6, z: radius + 0.6 }, '#ffb85a', 1.1);
    model.light(7, { x: radius + 0.6, y: 1.6, z: 2 }, '#ffb85a', 1.1);
  });
}

function drawShellRoof(model: Model): void {
  const ribs = 11;
  model.at({ turn: Math.PI / 4, tilt: -0.12, scale: [1, 1, 0.6] }, () => {
    model.cushion([2.6, 1, 2], SHELL, {}, 0.4);
    for (let rib = 0; rib < ribs; rib++) {
      const angle = (rib / (ribs - 1) - 0.5) * 2.5;
      const reach = 5.6 - 1.1 * Math.abs(Math.sin(angle)) ** 2;
      const tip: Point = [reach * Math.sin(angle), 0.5 + reach * Math.cos(angle), 0];
      model.bar([0, 0.5, 0], tip, [0.12, 0.74], rib % 2 ? CORAL : SHELL, 12);
      model.ball(0.74, rib % 2 ? CORAL : SHELL, { x: tip[0], y: tip[1] });
    }
  });
}

function drawSurfboard(model: Model, color: string, place: Placement): void {
  model.at(place, () => {
    model.ball(1.5, material(color, { gloss: 0.4 }), { y: 1.5, scale: [0.24, 1, 0.06] });
    model.box([0.07, 2.6, 0.22], WHITE, { y: 0.2 });
  });
}
