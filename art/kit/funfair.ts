import type { View } from '../catalogue.ts';
import { between, ringOf } from './glass.ts';
import { cycle } from './lists.ts';
import { CREAM, type Material, material, shaded, WHITE } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';
import { prism, roundedPlan } from './towers.ts';
import { crown } from './trees.ts';

/** Shared parts of theme park rides. */

const SHIRTS = ['#e8413c', '#ffc93a', '#2f86e0', '#f4efe4', '#35b06a', '#f06fb0', '#8a5be0', '#ff8a2f'].map(
  (color) => material(color),
);
const SKINS = ['#f3c8a2', '#c98d5c', '#ffdcbc', '#8f5a36', '#e5b184'].map((color) => material(color));
const HAIR = ['#3a2518', '#8a4a1e', '#e0b04a', '#1f1a1c', '#b5482a'].map((color) => material(color));
/** Brightness of a running light in four successive frames. */
const FADING = [3.6, 1.5, 0.75, 0.75];

/** Paint that glows in its own colour at night. */
export function litPaint(color: string, strength = 0.5): Material {
  return material(color, { gloss: 0.3, glow: color, strength });
}

/** Gold that glows at night. */
export const GILT = material('#f0b93a', { gloss: 0.7, glow: '#ffae2e', strength: 0.85 });

/** A circle of lamps, low enough to light the ground and the people on it. */
export function floodlights(model: Model, radius: number, color: string, count = 6): void {
  for (const [x, y, z] of ringOf(count, radius, 5, { turn: Math.PI / 4 }))
    model.light(12, { x, y, z }, color, 1.9);
}

/** Progress of a ride's animation, from 0 in the first frame to 7/8 in the last. */
export function progressOf({ part }: View): number {
  return Number(part) / 8;
}

/** Rotation of a ride whose places alternate in colour. In one cycle, it turns by two places. */
export function rotationOf(view: View, places: number): number {
  return progressOf(view) * 2 * ((2 * Math.PI) / places);
}

/**
 * Lights every fourth bulb, and moves on by one with each frame. In-between frames don't move on. In a closed row, the
 * number of bulbs must be a multiple of 4. Undefined bulbs are skipped, but count.
 */
export function runningLights(
  model: Model,
  bulbs: readonly (Point | undefined)[],
  color: string,
  { part }: View,
  radius = 0.36,
): void {
  for (const [index, bulb] of bulbs.entries()) {
    if (!bulb) continue;
    const [x, y, z] = bulb;
    const age = (((Math.floor(Number(part)) - index) % 4) + 4) % 4;
    const paint = material(age ? color : '#fffbe6', { glow: color, strength: cycle(FADING, age) });
    model.ball(radius, paint, { x, y, z }, 1);
  }
}

/** Evenly spaced points between two ends, including both. */
export function pointsBetween(count: number, from: Point, to: Point): Point[] {
  return Array.from({ length: count }, (_, index) => between(from, to, index / (count - 1)));
}

/** The ground of a ride, with rounded corners and a kerb. */
export function rideGround(model: Model, [width, depth]: FlatPoint, floor: Material, round = 5): void {
  const plan = (less: number) => roundedPlan([width - less, depth - less], [round, round, round, round]);
  prism(model, plan(0), 0, 0.34, CREAM);
  prism(model, plan(1.1), 0.3, 0.1, floor);
}

export function railing(model: Model, path: readonly FlatPoint[], paint: Material, height = 1.9): void {
  for (const [index, [x, z]] of path.entries()) {
    model.cylinder(0.2, height + 0.2, paint, { x, z }, 8);
    model.ball(0.3, GILT, { x, y: height + 0.3, z }, 1);
    const next = path[index + 1];
    if (next)
      for (const y of [height * 0.5, height]) model.bar([x, y, z], [next[0], y, next[1]], 0.12, paint, 6);
  }
}

/** A round railing with an opening at the front corner. `gap` is its share of the circle. */
export function roundRailing(model: Model, radius: number, paint: Material, gap = 0.14): void {
  const posts = Math.round(radius * 1.5);
  const path = Array.from({ length: posts + 1 }, (_, post): FlatPoint => {
    const angle = Math.PI / 4 + 2 * Math.PI * (gap / 2 + (post / posts) * (1 - gap));
    return [radius * Math.sin(angle), radius * Math.cos(angle)];
  });
  railing(model, path, paint);
}

/** A round lawn with a clipped bush and a ring of flowers. */
export function roundBed(model: Model, radius: number, blossoms: readonly string[], place: Placement): void {
  const leaves = material('#4c9436', { pattern: 'leaf' });
  model.at(place, () => {
    model.cylinder(radius, 0.9, CREAM, {}, 20);
    model.cylinder(radius - 0.4, 0.1, material('#62b03e', { pattern: 'lawn' }), { y: 0.9 }, 20);
    crown(model, [[0, 2.3, 0, radius * 0.48]], leaves, { leaf: 0.4, leaves: 30 });
    const flowers = Math.round(radius * 5);
    for (const [flower, [x, y, z]] of ringOf(flowers, radius * 0.76, 1.3).entries())
      model.ball(0.42, material(cycle(blossoms, flower)), { x, y, z }, 0);
  });
}

export function ticketBooth(model: Model, color: string, place: Placement): void {
  const light = material('#ffe2ae', { glow: '#ffb24a', strength: 2.2 });
  model.at(place, () => {
    model.cylinder(1.9, 1.9, material(color), {}, 12);
    model.cylinder(1.7, 1.6, light, { y: 1.9 }, 12);
    for (const [x, , z] of ringOf(6, 1.75, 0)) model.cylinder(0.16, 1.7, WHITE, { x, y: 1.9, z }, 6);
    stripedCone(model, [2.6, 1.9], [material(color), WHITE], 12, { y: 3.5 });
    model.ball(0.4, GILT, { y: 5.5 }, 1);
    model.light(7, { y: 2.6, x: 2.4, z: 2.4 }, '#ffb85a', 1.1);
  });
}

/** A striped cone of cloth with a hanging hem, such as the roof of a tent. */
export function stripedCone(
  model: Model,
  [radius, height]: FlatPoint,
  cloths: readonly Material[],
  wedges: number,
  place: Placement,
  hem = 0.5,
): void {
  const edge = ringOf(wedges, radius, 0);
  model.at(place, () => {
    for (const [wedge, [x, y, z]] of edge.entries()) {
      const [toX, , toZ] = cycle(edge, wedge + 1);
      const cloth = cycle(cloths, wedge);
      model.triangles([x, y, z, toX, y, toZ, 0, height, 0], cloth);
      model.quad([x, y - hem, z], [toX, y - hem, toZ], [toX, y, toZ], [x, y, z], shaded(cloth, 0.88));
    }
  });
}

/** A seated rider who faces +x. Cheering riders raise both arms. */
export function rider(model: Model, index: number, place: Placement, isCheering = false): void {
  const [shirt, skin] = [cycle(SHIRTS, index), cycle(SKINS, index)];
  model.at(place, () => {
    model.cushion([1.1, 1.8, 1.6], shirt, {}, 0.4);
    model.ball(0.78, skin, { x: 0.06, y: 2.5 }, 1);
    model.ball(0.82, cycle(HAIR, index * 3), { x: -0.12, y: 2.7, scale: [1, 0.86, 1.02] }, 1);
    for (const side of [-1, 1]) {
      const hand: Point = isCheering ? [0.4, 3.5, side * 1.25] : [1.2, 0.9, side * 0.7];
      model.bar([0.1, 1.5, side * 0.75], hand, 0.24, isCheering ? skin : shirt, 6);
    }
  });
}
