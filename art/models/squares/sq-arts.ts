/*
 * Furnishes a paved square with three artworks, benches and lamps. The dog is made of repeated
 * balloon pieces, while the mural and the twisted sculpture run tubes through computed points.
 * Paint spills are scattered at random, and the mural and spills take their colours in turn from
 * one shared list.
 */
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { tube } from '../../kit/tube.ts';

const GROUND = material('#dcd6cf', { pattern: 'slab', size: 1.3 });
const PINK = material('#ff5fa2', { gloss: 0.9, glow: '#ff5fa2', strength: 0.25 });
const PAINTS = ['#ff4f5e', '#ffc62e', '#2fa8e0', '#7a55d8', '#39b878', '#ff8a3c'];

/** A balloon dog, a steel sculpture and a graffiti wall. */
export default function artsPlaza(model: Model): void {
  paving(model, [15.7, 15.7], GROUND);
  drawSpills(model);
  drawMural(model, { x: -1, z: -6.6 });
  model.at({ x: 1.4, z: 0.6, turn: Math.PI / 4 }, () => {
    model.cylinder([3.1, 2.9], 0.8, WHITE, {}, 32);
    // The dog is modelled at its own size from y = 0, then lifted onto the pedestal's top and
    // enlarged.
    model.at({ y: 0.8, scale: 1.75 }, () => drawDog(model));
  });
  drawBow(model, { x: -5, z: 2.6 });
  bench(model, { x: -0.6, z: 6.4, scale: 1.35 });
  bench(model, { x: 6.6, z: 3.4, turn: Math.PI / 2, scale: 1.35 });
  streetLamp(model, { x: 3.4, z: 6.9 }, 4);
  streetLamp(model, { x: 6.9, z: -2.6 }, 4);
  model.light(11, { x: 4.6, y: 4.6, z: 4.6 }, '#fff0d0', 1.4);
}

function drawDog(model: Model): void {
  // One balloon: a bar with round ends at 0.7 of the radius and a full ball at its midpoint, which
  // gives the bulge. The body, from x = -1 to 0.9 with radius 0.46, has its ball at -0.05 and ends
  // of 0.32.
  const sausage = (from: Point, to: Point, radius: number) => {
    const [x, y, z] = [0, 1, 2].map((axis) => ((from[axis] ?? 0) + (to[axis] ?? 0)) / 2);
    model.bar(from, to, radius * 0.7, PINK, 14);
    for (const [left = 0, up = 0, near = 0] of [from, to])
      model.ball(radius * 0.7, PINK, { x: left, y: up, z: near });
    model.ball(radius, PINK, { x: x ?? 0, y: y ?? 0, z: z ?? 0 });
  };
  for (const [x, z] of [
    [-1.2, -0.5],
    [-1.2, 0.5],
    [1.1, -0.5],
    [1.1, 0.5],
  ] as const)
    sausage([x, 0.3, z], [x, 1.3, z * 0.8], 0.36);
  sausage([-1, 1.7, 0], [0.9, 1.7, 0], 0.46);
  sausage([1.2, 2, 0], [1.5, 2.9, 0], 0.3);
  for (const z of [-0.45, 0.45]) sausage([1.3, 3.4, z], [0.9, 4.3, z * 1.2], 0.28);
  sausage([1.7, 3.2, 0], [2.8, 3, 0], 0.34);
  model.ball(0.17, material('#c8306e'), { x: 3.3, y: 3 }, 1);
  sausage([-1.4, 2.1, 0], [-2, 3, 0], 0.2);
  model.ball(0.24, PINK, { x: -2.15, y: 3.35 }, 1);
}

function drawMural(model: Model, place: Placement): void {
  const [width, height] = [12.4, 5.6];
  model.at(place, () => {
    model.box([width, height, 0.7], material('#31415e'));
    model.box([width + 0.5, 0.3, 1.1], WHITE, { y: height });
    for (const side of [-1, 1]) {
      // Paints both faces of the wall: the second pass is turned by half a circle, and 0.37 lies
      // just outside the wall's half depth of 0.35.
      model.at({ z: side * 0.37, turn: side < 0 ? Math.PI : 0 }, () => {
        for (let shape = 0; shape < 7; shape++) {
          const x = -5 + shape * 1.65;
          const paint = material(cycle(PAINTS, shape), { glow: cycle(PAINTS, shape), strength: 0.3 });
          // Mirrors the two middle points of every second shape, while the ends keep their places.
          const bend = shape % 2 ? 1 : -1;
          const line: Point[] = [
            [x - 0.5, 1.1, 0],
            [x + 0.5 * bend, 2, 0],
            [x - 0.4 * bend, 3.1, 0],
            [x + 0.5, 4, 0],
          ];
          tube(model, line, 0.42, WHITE);
          // The thinner coloured tube is moved outwards far enough to break through the white one,
          // which stays visible as an outline.
          model.at({ z: 0.14 }, () => tube(model, line, 0.34, paint));
        }
        model.at({ x: 4.6, y: 4.2, z: 0.1, tilt: Math.PI / 2 }, () => model.cylinder(0.9, 0.1, GOLD, {}, 24));
      });
    }
    for (const x of [-4, 0, 4]) model.light(6, { x, y: 3.4, z: 2.4 }, '#ffd8a0', 1);
  });
}

function drawBow(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([2.6, 0.8, 2.6], WHITE);
    for (const [side, color] of [
      [1, '#2fa8e0'],
      [-1, '#ffc62e'],
    ] as const) {
      const steel = material(color, { gloss: 0.8, glow: color, strength: 0.2 });
      // Side 1 and -1 give points opposite each other, so two strands wind around one axis. Each
      // step turns 1.15 radians and climbs 1.15, which ends at y = 6.55 after just under a full
      // turn, close below the ball.
      const line: Point[] = [0, 1, 2, 3, 4, 5].map((step) => [
        side * 0.9 * Math.cos(step * 1.15),
        0.8 + step * 1.15,
        side * 0.9 * Math.sin(step * 1.15),
      ]);
      tube(model, line, 0.27, steel);
    }
    model.ball(0.6, material('#ff4f5e', { gloss: 0.8 }), { y: 7.2 });
  });
}

function drawSpills(model: Model): void {
  for (let spill = 0; spill < 16; spill++) {
    // Here z runs from -2.88 to 6.72, which keeps the spills in front of the mural at -6.6.
    const [x, z] = [(model.random() - 0.5) * 13.6, (model.random() - 0.3) * 9.6];
    const paint = material(cycle(PAINTS, spill));
    model.cylinder(0.25 + 0.55 * model.random(), 0.03, paint, { x, y: 0.16, z, scale: [1.4, 1, 0.8] }, 14);
  }
}
