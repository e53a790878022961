import { type Glazing, glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { type Material, material, PAVING, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { palmTree } from '../../kit/trees.ts';

const SKIN = material('#2f6f9f', { gloss: 0.35 });
const BELLY = material('#dfeaf0', { gloss: 0.3 });
const FOAM = material('#f4fbff', { glow: '#8fdcff', strength: 0.5 });
const WATER = material('#2aa6d4', { pattern: 'water', gloss: 0.6, glow: '#2fb8ea', strength: 0.5 });
const STEPS = 24;
const FLOORS = 15;
const FLOOR = 2.15;

/** A whale that dives into a pool. Its tail is an office tower. */
export default function whaleTower(model: Model): void {
  paving(model, [15.6, 15.6]);
  drawPool(model);
  model.at({ y: 0.4, turn: Math.PI / 4 }, () => {
    const rings = Array.from({ length: FLOORS + 1 }, (_, floor) => bodyRing(floor));
    glassSkin(model, rings, (step, floor) => skinAt(model, step, floor));
    for (const [floor, ring] of rings.entries()) drawFloorEdge(model, ring, floor);
    const [x, y] = spine(FLOORS);
    model.at({ x, y, roll: -0.06 }, () => drawFluke(model));
  });
  palmTree(model, { x: -6.9, z: 6.9, scale: 0.8 });
  palmTree(model, { x: 6.9, z: -6.9, scale: 0.75 });
  streetLamp(model, { x: 2.2, z: 7.3 });
  streetLamp(model, { x: 7.3, z: 2.2 });
  bench(model, { x: -2.4, z: 7.3 });
}

/** The middle of the body at a floor. The tower is curved like a wave. */
function spine(floor: number): FlatPoint {
  const part = floor / FLOORS;
  return [1.5 * Math.sin(part * Math.PI * 1.25) - 0.4, floor * FLOOR];
}

function bodyRing(floor: number): readonly Point[] {
  const part = floor / FLOORS;
  const radius = 5.3 * (1 - part) ** 0.82 + 1.15 + 0.5 * Math.sin(part * Math.PI);
  const [middle, y] = spine(floor);
  return ringOf(STEPS, radius, y, { turn: -Math.PI / STEPS }).map(
    ([x, , z]): Point => [x + middle, y, z * 0.86],
  );
}

/** Pale grooves on the belly, and rows of windows elsewhere. */
function skinAt(model: Model, step: number, floor: number): Material {
  const fromFront = Math.min(step, STEPS - step);
  if (fromFront < 3)
    return floor % 2 ? windowGlass(model, '#8fc4dc') : shaded(BELLY, fromFront % 2 ? 0.9 : 1);
  return floor % 2 || (step + floor) % 5 === 0 ? windowGlass(model, '#1f78b4') : SKIN;
}

function windowGlass(model: Model, tint: string): Material {
  const glazing: Glazing = { tint, lit: 0.62 };
  return tintedGlass(model, glazing);
}

function drawFloorEdge(model: Model, ring: readonly Point[], floor: number): void {
  const paint = floor % 2 ? SKIN : shaded(SKIN, 1.25);
  ring.forEach((point, step) => {
    const isBelly = Math.min(step, STEPS - step - 1) < 3;
    model.bar(point, ring[(step + 1) % STEPS] as Point, 0.17, isBelly ? BELLY : paint, 5);
  });
}

function drawFluke(model: Model): void {
  const lobe: FlatPoint[] = [
    [1.25, -1.6],
    [2.2, 0.4],
    [4.4, 1.6],
    [7.4, 3],
    [9.6, 5.9],
    [7.6, 5.5],
    [5, 5.4],
    [2.4, 4.8],
    [0.7, 3.7],
  ];
  const other = lobe.map(([x, y]): FlatPoint => [-x, y]).reverse();
  model.slab([...lobe, [0, 2.9], ...other], 1.9, SKIN, {}, 0.7);
  const light = material('#bfeaff', { glow: '#7fdcff', strength: 1.3 });
  for (const side of [-1, 1]) {
    const along = lobe.slice(4, 9).map(([x, y]): Point => [x * side * 0.96, y - 0.1, 0.45]);
    for (const [index, point] of along.slice(1).entries())
      model.bar(along[index] as Point, point, 0.13, light, 5);
  }
}

function drawPool(model: Model): void {
  model.cylinder(7.5, 0.5, PAVING, {}, 40);
  model.ring(7.3, 0.26, WHITE, { y: 0.5, tilt: Math.PI / 2 });
  model.cylinder(7.1, 0.06, WATER, { y: 0.5 }, 40);
  for (let splash = 0; splash < 34; splash++) {
    const angle = (splash / 34) * 2 * Math.PI;
    const reach = 6.25 + 0.4 * model.random();
    const place = {
      x: reach * Math.sin(angle),
      y: 0.5 + 0.5 * model.random(),
      z: reach * Math.cos(angle) * 0.96,
    };
    model.ball(0.35 + 0.35 * model.random(), FOAM, place, 1);
  }
  model.light(8, { x: 4, y: 1.6, z: 6 }, '#58d8ff', 0.8);
  model.light(8, { x: 6, y: 1.6, z: 4 }, '#58d8ff', 0.8);
}
