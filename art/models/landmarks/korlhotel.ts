import type { View } from '../../catalogue.ts';
import { planter } from '../../kit/garden.ts';
import { DARK, type Material, material } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { flag, paving, streetLamp } from '../../kit/street.ts';
import { glazing, type Plan, prism, roundedPlan, scaledPlan } from '../../kit/towers.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { balcony, cornice, door, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';
import { neonBoard, ROOF } from './korlhotel-neon.ts';

const RED = material('#d5382f');
const CREAM = material('#fdeed6');
const WINE = material('#a8232a');
const GILT = material('#f0b93c', { gloss: 0.8, glow: '#ffb52e', strength: 0.8 });
const CARPET = material('#b3202c');
const FLOOR = 2.5;
/** Height of the wall below the windows. */
const WALL = 1.3;
const LOBBY = 5;

/** A red tower with round corners, a balcony on each floor, and the hotel's name on its roof. */
export default function korlHotel(model: Model, view: View): void {
  paving(model, [15.7, 15.7], material('#e6d6bb', { pattern: 'slab', size: 1.1 }));
  drawLobby(model);
  let y = drawRooms(model, 11, 15, LOBBY + 0.9);
  drawTerrace(model, y);
  y = drawRooms(model, 8.8, 5, y + 0.7);
  drawCrown(model, y);
  neonBoard(model, view);
  for (const [x, z] of [
    [-6.9, 7],
    [7, -6.9],
    [7, 7],
  ] as const)
    palmTree(model, { x, z, scale: 0.6 });
  for (const x of [-4.4, 4.4]) planter(model, { x, z: 7.1, scale: 0.7 });
  for (const z of [-3.4, 3.4]) streetLamp(model, { x: 7.2, z });
}

function drawLobby(model: Model): void {
  const size = [12.6, 12.6] as const;
  model.box([size[0], LOBBY, size[1]], CREAM, { y: 0.16 });
  onWalls(model, size, (length, side) => {
    for (const x of [-4.6, -2.7, 2.7, 4.6])
      wallWindow(model, [1.3, 3], { x, y: 0.8 }, { frame: GILT, lit: 1, lintel: RED });
    door(model, [2.1, 3.1], GILT, { y: 0.16 }, RED);
    model.box([length + 0.2, 0.4, 0.3], RED, { y: LOBBY - 0.8, z: 0.05 });
    drawCanopy(model, side % 2 ? 1.5 : 2.3);
  });
  cornice(model, size, LOBBY, GILT, 0.8);
}

function drawCanopy(model: Model, depth: number): void {
  const bulb = material('#fff2c8', { glow: '#ffc860', strength: 3 });
  model.box([4.4, 0.45, depth], GILT, { y: 3.6, z: depth / 2 });
  model.box([4.6, 0.14, depth + 0.1], RED, { y: 4.05, z: depth / 2 });
  model.box([1.8, 0.05, depth], CARPET, { y: 0.17, z: depth / 2 });
  for (const x of [-2, 2]) model.cylinder(0.13, 3.5, GILT, { x, y: 0.16, z: depth - 0.25 }, 8);
  for (let index = 0; index < 7; index++)
    model.ball(0.13, bulb, { x: (index / 6 - 0.5) * 4, y: 3.75, z: depth + 0.05 }, 0);
  model.light(7, { y: 2.4, z: depth }, '#ffba5c', 1.3);
}

/** Floors with rooms. Returns the height of their top. */
function drawRooms(model: Model, width: number, floors: number, bottom: number): number {
  const plan = roundedPlan([width, width], [2.4, 2.4, 2.4, 2.4], 4);
  for (let floor = 0; floor < floors; floor++) {
    const y = bottom + floor * FLOOR;
    drawFloor(model, plan, y);
    onWalls(model, [width, width], (length) => {
      for (const x of [-0.15, 0.15]) model.box([0.5, FLOOR, 0.55], RED, { x: x * length, y });
      balcony(model, length * 0.26, { y: y + 0.3 }, { floor: CREAM, panel: WINE, depth: 0.8 });
    });
  }
  return bottom + floors * FLOOR;
}

function drawFloor(model: Model, plan: Plan, y: number): void {
  prism(model, scaledPlan(plan, 1.03), y, WALL, RED);
  prism(model, scaledPlan(plan, 1.05), y + WALL - 0.16, 0.16, CREAM);
  glazing(model, plan, y + WALL, FLOOR - WALL, {
    tint: '#7fb9d2',
    pane: 1.3,
    lit: 0.62,
    light: WARM_LIGHT,
    bars: RED,
  });
}

function drawTerrace(model: Model, y: number): void {
  ledge(model, 12, y, 0.5);
  for (const [x, z] of [
    [-4.6, 4.6],
    [4.6, 4.6],
    [4.6, -4.6],
    [-4.6, -4.6],
  ] as const)
    bush(model, { x, y: y + 0.5, z, scale: 0.5 });
  for (const [x, z] of [
    [0, 5.4],
    [5.4, 0],
  ] as const)
    model.light(8, { x, y: y + 1.5, z }, '#ffb050', 1.1);
}

function drawCrown(model: Model, y: number): void {
  ledge(model, 9.8, y, 0.6);
  const lounge = roundedPlan([7.6, 7.6], [2.4, 2.4, 2.4, 2.4], 4);
  glazing(model, lounge, y + 0.6, 1.9, { tint: '#9fd0dc', lit: 1, light: WARM_LIGHT, bars: GILT });
  prism(model, scaledPlan(lounge, 1.12), y + 2.5, 0.4, GILT);
  prism(model, scaledPlan(lounge, 0.9), y + 2.9, ROOF - y - 2.9, RED, DARK);
  for (const [x, z] of [
    [-3.5, 3.5],
    [3.5, -3.5],
  ] as const)
    flag(model, 4.2, '#d5382f', { x, y: y + 0.6, z, scale: 0.8 });
}

function ledge(model: Model, width: number, y: number, height: number, paint: Material = GILT): void {
  const size: FlatPoint = [width, width];
  prism(model, roundedPlan(size, [2.6, 2.6, 2.6, 2.6], 4), y, height, paint, CREAM);
}
