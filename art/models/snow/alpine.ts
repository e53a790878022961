import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, type Material, material, STONE, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';

/** Shared parts of mountain houses. */

/** Enlarges doors and windows, as these houses stand on 4 × 4 plots. */
export const SCALE = 1.35;
export const LOG = material('#b57a43');
export const CARVED = material('#7a4a2a');
const SKIS = ['#e8413c', '#3f9fe0', '#ffc62e', '#35b06a', '#a05fe0', '#ff8a3a'];
const GERANIUMS = ['#e8283f', '#ff5f7a', '#4f9a34'].map((color) => material(color));

/** A wooden balcony along a whole wall, with geraniums. Uses the coordinates of `onWalls`. */
export function gallery(model: Model, length: number, place: Placement, wood = CARVED): void {
  const depth = 1.5;
  model.at(place, () => {
    model.box([length, 0.22, depth], wood, { y: -0.22, z: depth / 2 });
    model.box([length, 0.16, 0.2], wood, { y: 1.1, z: depth - 0.1 });
    const boards = Math.round(length / 0.46);
    for (let board = 0; board < boards; board++) {
      const x = ((board + 0.5) / boards - 0.5) * length;
      model.box([0.3, 1, 0.08], shaded(wood, board % 2 ? 1.5 : 1.25), { x, y: 0.08, z: depth - 0.1 });
    }
    for (let bracket = 0; bracket <= 4; bracket++) {
      const x = (bracket / 4 - 0.5) * (length - 0.4);
      model.bar([x, -1.2, 0], [x, -0.2, depth - 0.2], 0.12, wood, 5);
    }
    for (let flower = 0; flower < length * 2.2; flower++)
      model.ball(
        0.2 + 0.06 * model.random(),
        cycle(GERANIUMS, flower),
        { x: (flower / (length * 2.2) - 0.5) * length, y: 1.3, z: depth + 0.05 * (flower % 3) },
        0,
      );
  });
}

export function skiRack(model: Model, pairs: number, place: Placement): void {
  const length = pairs * 0.62;
  model.at(place, () => {
    for (const x of [-length / 2, length / 2]) model.box([0.16, 1.5, 0.16], WOOD, { x });
    model.box([length, 0.14, 0.14], WOOD, { y: 1.4 });
    for (let pair = 0; pair < pairs; pair++) {
      const paint = material(cycle(SKIS, pair), { gloss: 0.5 });
      for (const side of [-0.12, 0.12])
        model.box([0.17, 2.7, 0.07], paint, {
          x: (pair + 0.5) * 0.62 - length / 2 + side,
          z: 0.55,
          tilt: -0.24,
        });
    }
  });
}

export function hotTub(model: Model, radius: number, place: Placement): void {
  const steam = material('#ffffff', { glow: '#a8e8ff', strength: 0.35 });
  model.at(place, () => {
    model.cylinder(radius, 1, material('#a9713f', { pattern: 'plank', size: 0.4 }), {}, 28);
    model.ring(radius, 0.14, WOOD, { y: 1, tilt: Math.PI / 2 });
    model.cylinder(
      radius - 0.15,
      0.06,
      material('#4fc8ec', { gloss: 0.7, glow: '#3fd0ff', strength: 1 }),
      { y: 1 },
      28,
    );
    for (const [x, , z] of ringOf(3, radius * 0.45, 0)) {
      const wisp = [0, 1, 2, 3].map(
        (step): Point => [x + 0.3 * Math.sin(step * 1.8 + x), 1.2 + step * 0.8, z],
      );
      tube(model, wisp, 0.14, steam);
    }
    model.light(6, { y: 1.8 }, '#6fdcff', 0.8);
  });
}

export function fireBowl(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.9, 1.2], 0.7, STONE, {}, 16);
    for (const [radius, height, color, strength] of [
      [0.8, 1.7, '#ff7a1c', 2.2],
      [0.45, 2.2, '#ffc23c', 2.8],
    ] as const)
      model.cylinder([radius, 0.02], height, material(color, { glow: color, strength }), { y: 0.6 }, 8);
    model.light(9, { y: 2 }, '#ff9a45', 1.5);
  });
}

export function stoneChimney(model: Model, height: number, place: Placement): void {
  const stones = material('#a39a8c', { pattern: 'stone', size: 0.6 });
  model.at(place, () => {
    model.box([2, height, 1.8], stones);
    model.box([2.4, 0.3, 2.2], shaded(stones, 0.8), { y: height });
    for (const x of [-0.45, 0.45]) model.cylinder(0.3, 0.6, DARK, { x, y: height + 0.3 }, 10);
  });
}

export function terraceRail(model: Model, length: number, place: Placement, wood: Material = WHITE): void {
  model.at(place, () => {
    for (const y of [0.55, 1.05]) model.box([length, 0.12, 0.12], wood, { y });
    const posts = Math.round(length / 2);
    for (let post = 0; post <= posts; post++)
      model.box([0.2, 1.25, 0.2], wood, { x: (post / posts - 0.5) * length });
  });
}
