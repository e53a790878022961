import { star } from '../../kit/emblems.ts';
import { curtainWall } from '../../kit/facades.ts';
import { pool } from '../../kit/garden.ts';
import { type Material, material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, stairHead } from '../../kit/rooftop.ts';
import { flag, parasol, paving, streetLamp } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { balcony, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const CORAL = material('#f0876a');
const SAND = material('#fbeedb');
const PANEL = material('#7fd0d6', { gloss: 0.4 });
const BRASS = material('#f0b93c', { gloss: 0.8, glow: '#ffb52e', strength: 0.7 });
const FLOOR = 2.6;
const LOBBY = 4.2;
const DEPTH = 8.6;
/** Parts of different heights. `x` is their middle. */
const WINGS = [
  { x: -4.6, width: 5.2, floors: 10 },
  { x: 0.3, width: 4.6, floors: 6 },
  { x: 4.7, width: 4.2, floors: 3 },
];

/** Three parts with balconies, a pool on the middle one, and five stars on the highest. */
export default function hotel(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.2, y: 0.16, z: -2.2 }, () => {
    drawLobby(model);
    for (const { x, width, floors } of WINGS) drawWing(model, [width, DEPTH], floors, x);
    drawRoofs(model);
  });
  palmTree(model, { x: -6.6, z: 6.2, scale: 0.85 });
  palmTree(model, { x: 6.6, z: 6, scale: 0.8 });
  bush(model, { x: 7, z: -6.8, scale: 0.6 });
  for (const x of [-3.8, 3.8]) streetLamp(model, { x, z: 7.2 });
  for (const [index, x] of [-2.4, 2.4].entries())
    flag(model, 6, index ? '#f0876a' : '#2f9fb0', { x, z: 7, scale: 0.8 });
}

function drawLobby(model: Model): void {
  const size = [14.2, DEPTH + 0.8] as const;
  model.box([size[0], LOBBY, size[1]], SAND);
  onWalls(model, size, (length, side) => {
    const panes = { columns: Math.round(length / 1.5), rows: 1, floor: 3, y: 0.4 };
    curtainWall(model, length - 0.8, panes, { lit: 1, light: WARM_LIGHT, tint: '#6ab0b8', frame: BRASS });
    model.box([length + 0.5, 0.5, 0.6], SAND, { y: LOBBY - 0.2, z: 0.1 });
    if (side > 1) return;
    for (const x of [-length / 4, length / 4]) model.light(7, { x, y: 2.4, z: 2 }, '#ffb860', 1.2);
  });
  model.at({ z: size[1] / 2 }, () => {
    model.box([6, 0.5, 3.4], BRASS, { y: 3.3, z: 1.7 });
    for (const x of [-2.7, 2.7]) model.cylinder(0.16, 3.3, BRASS, { x, z: 3.1 }, 8);
    model.box([2.4, 0.06, 3.6], material('#c22f3c'), { z: 2 });
  });
}

function drawWing(model: Model, size: FlatPoint, floors: number, x: number): void {
  const height = floors * FLOOR;
  model.at({ x, y: LOBBY }, () => {
    model.box([size[0], height, size[1]], CORAL);
    onWalls(model, size, (length, side) => {
      const bays = Math.round(length / 2.2);
      for (let floor = 0; floor < floors; floor++) {
        for (let bay = 0; bay < bays; bay++) {
          drawRoom(
            model,
            length / bays,
            { x: ((bay + 0.5) / bays - 0.5) * length, y: floor * FLOOR + 0.2 },
            side < 2,
          );
        }
      }
      for (const edge of [-length / 2, length / 2]) model.box([0.35, height, 0.3], SAND, { x: edge });
    });
    flatRoof(model, [size[0] + 0.5, size[1] + 0.5], height, SAND, {
      height: 0.7,
      floor: material('#e6d3b4', { pattern: 'slab' }),
    });
  });
}

function drawRoom(model: Model, bay: number, place: Placement, hasBalcony: boolean): void {
  model.at(place, () => {
    wallWindow(model, [bay * 0.55, 1.9], { y: 0.1 }, { lit: 0.62, frame: SAND });
    if (hasBalcony) balcony(model, bay - 0.2, {}, { floor: WHITE, panel: PANEL, depth: 0.9 });
  });
}

function drawRoofs(model: Model): void {
  const [high, middle, low] = WINGS.map(({ x, floors }) => ({ x, y: LOBBY + floors * FLOOR + 0.1 }));
  if (!high || !middle || !low) return;
  model.at(middle, () => {
    pool(model, [2.6, 4.8], { z: 0.8 });
    model.box([0.8, 0.3, 1.7], WHITE, { x: -1, z: -3 });
    model.box([0.8, 0.3, 1.7], WHITE, { x: 0.6, z: -3 });
  });
  model.at(low, () => {
    for (const [index, z] of [-2.6, 0.2, 3].entries())
      parasol(model, index % 2 ? '#2f9fb0' : '#f0876a', { z, scale: 0.85 });
  });
  model.at(high, () => {
    stairHead(model, SAND, { z: -2.4 });
    airConditioner(model, { x: 1, z: 0.6 });
    drawStars(model, BRASS);
  });
}

function drawStars(model: Model, gilt: Material): void {
  const lit = material('#ffe9a8', { glow: '#ffd25a', strength: 2.4 });
  model.at({ y: 0.4, z: 1, turn: Math.PI / 4 }, () => {
    for (let index = 0; index < 5; index++) {
      const angle = (0.14 + index * 0.18) * Math.PI;
      const [x, y] = [4.4 * Math.cos(angle), 1.2 + 2.9 * Math.sin(angle)];
      model.bar([x * 0.5, 0, 0], [x, y, 0], 0.1, gilt, 5);
      star(model, index === 2 ? 1.35 : 1.1, lit, { x, y }, 0.4);
    }
  });
}
