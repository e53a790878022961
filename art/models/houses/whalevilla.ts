/*
 * Builds a glazed hall and rests a whale on its roof slab, then adds a poolside garden. The
 * whale's skin is stretched over rings computed from the `BODY` table; belly, eyes, fins,
 * portholes, tail and spout are separate shapes whose positions are written to match that table by
 * hand. A change to `BODY` therefore means checking those numbers too.
 */
import { curtainWall } from '../../kit/facades.ts';
import { flowerBed, hedge, pool } from '../../kit/garden.ts';
import { BLACK, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { palmTree } from '../../kit/trees.ts';
import { door, onWalls, steps, WARM_LIGHT, wallLamp, wallWindow } from '../../kit/walls.ts';
import { lounger } from '../../kit/yard.ts';

const SKIN = material('#3b7fc4', { gloss: 0.35 });
const BELLY = material('#e9f3f7');
const LIGHT = material('#bfe3f2', { glow: '#ffb24a', strength: 2.4, gloss: 0.4 });

/** Cross sections from the snout to the tail. */
const BODY: readonly [x: number, y: number, high: number, wide: number][] = [
  [6, 2.2, 0.05, 0.05],
  [5.8, 2.2, 1.1, 1.4],
  [5, 2.35, 1.9, 2.4],
  [3.4, 2.5, 2.5, 3.1],
  [1, 2.55, 2.65, 3.3],
  [-1.4, 2.5, 2.3, 2.8],
  [-3.4, 2.8, 1.6, 1.9],
  [-5, 3.8, 0.95, 1.1],
  [-6, 5.2, 0.55, 0.6],
  [-6.5, 6.5, 0.3, 0.4],
];

/** A white villa with a whale as its upper floor. */
export default function whaleVilla(model: Model): void {
  model.at({ x: -0.2, z: -2.4 }, () => {
    drawHall(model);
    // The hall's roof slab ends at 3.2 + 0.4 = 3.6, so the whale starts 0.1 inside it and no gap
    // shows.
    model.at({ y: 3.5 }, () => drawWhale(model));
  });
  model.box([14, 0.14, 4], material('#f0e4cc', { pattern: 'slab', size: 0.8 }), { z: 5.2 });
  pool(model, [8, 1.9], { x: 2, z: 5.9 });
  for (const x of [-5.8, -4.3]) lounger(model, { x, y: 0.14, z: 5.8 }, '#3b7fc4');
  palmTree(model, { x: 7, z: 2.6, scale: 0.75 });
  hedge(model, [-7.3, -6.8], [-7.3, 3], 0.9, 0.6);
  flowerBed(model, [3, 0.7], { x: 4.6, z: 2.8 }, 16);
}

function drawHall(model: Model): void {
  const [width, depth] = [11.4, 7.6];
  model.box([width, 3.4, depth], WHITE);
  onWalls(model, [width, depth], (length, side) => {
    if (side > 1) {
      for (const x of [-2.4, 0, 2.4]) wallWindow(model, [1.4, 1.5], { x, y: 0.9 }, { lit: 1 });
      return;
    }
    const style = { lit: 1, light: WARM_LIGHT, tint: '#5fb0d0', frame: WHITE };
    // Two glass fronts, 30% of the wall each, leave the middle free. On the 11.4 front they end at
    // x 1.71 on either side, which leaves room for the door and the lamps at 1.3.
    for (const x of [-length * 0.3, length * 0.3])
      model.at({ x }, () =>
        curtainWall(model, length * 0.3, { columns: 3, rows: 1, floor: 2.5, y: 0.3 }, style),
      );
    model.light(6, { y: 2.2, z: 1.8 }, '#ffb860', 1.1);
    if (side) return;
    door(model, [1.6, 2.5], SKIN, { y: 0.3 });
    steps(model, [2.4, 0.5], 2, { z: 0.5 }, WHITE);
    for (const x of [-1.3, 1.3]) wallLamp(model, { x, y: 2 });
  });
  model.box([width + 0.8, 0.4, depth + 0.8], WHITE, { y: 3.2 });
  model.box([width + 0.9, 0.16, depth + 0.9], SKIN, { y: 3.36 });
}

function drawWhale(model: Model): void {
  const around = 24;
  // A table row becomes an ellipse across the body, with `high` and `wide` as half sizes around
  // height `y`. The rings have 24 points each and start at the same angle, so their points line
  // up.
  const rings = BODY.map(([x, y, high, wide]) =>
    Array.from({ length: around }, (_, step): Point => {
      const angle = (step / around) * 2 * Math.PI;
      // Flattens the underside so that it lies on the roof. At x 1 the lowest point would be 2.55
      // - 2.65 = -0.1 and becomes 0.
      return [x, Math.max(0, y + high * Math.sin(angle)), wide * Math.cos(angle)];
    }),
  );
  model.skin(rings, SKIN);
  // At y 1.1 the belly reaches 3.05 to the side but the skin only about 2.7, so white shows low on
  // the flanks.
  model.ball(1, BELLY, { x: 2, y: 1.1, scale: [4.05, 1.5, 3.05] }, 3);
  for (const side of [-1, 1]) {
    drawFluke(model, side);
    model.ball(0.34, WHITE, { x: 4.3, y: 2.9, z: side * 2.45 }, 2);
    model.ball(0.22, BLACK, { x: 4.45, y: 2.95, z: side * 2.68 }, 2);
    model.ball(
      1,
      shaded(SKIN, 0.8),
      { x: 1.8, y: 1, z: side * 3.9, turn: side * 0.7, tilt: side * 0.3, scale: [0.7, 0.2, 1.5] },
      2,
    );
    for (const x of [2.4, 0.6, -1.2, -2.8]) {
      // The portholes move inwards as the body narrows towards the tail, and those behind x 0 also
      // turn a little to follow its side.
      const z = side * (x < -2 ? 2.1 : x < 0 ? 2.78 : 3.14);
      model.ring(0.5, 0.12, WHITE, { x, y: 3, z, turn: x < 0 ? side * -0.25 : 0 });
      // Squashing the ball to 0.3 along z makes a glowing pane that fills the ring of radius 0.5.
      model.ball(0.48, LIGHT, { x, y: 3, z, scale: [1, 1, 0.3] }, 2);
    }
  }
  drawSpout(model);
}

function drawFluke(model: Model, side: number): void {
  const outline: [number, number][] = [
    [0, -0.5],
    [1.2, 0.1],
    [2.5, 1.4],
    [1.3, 1.3],
    [0, 0.7],
  ];
  // Both halves use one outline, turned a quarter either way so that its x axis points sideways.
  // The position meets the last ring of the body.
  model.at({ x: -6.5, y: 6.6, turn: side > 0 ? -Math.PI / 2 : Math.PI / 2 }, () =>
    model.slab(outline, 0.4, SKIN, {}, 0.1),
  );
}

function drawSpout(model: Model): void {
  const drop = material('#d8f4ff', { glow: '#8fdcff', strength: 1.1 });
  for (let jet = 0; jet < 9; jet++) {
    const angle = (jet / 9) * 2 * Math.PI;
    for (let part = 0; part < 7; part++) {
      const time = part / 6;
      // A thrown drop's path: it moves out evenly while its height rises and falls. Halfway, reach
      // is 0.75 and y 6.18; at the end they are 1.5 and 5.8. The start at 5.1 is about the height
      // of the whale's back.
      const [reach, y] = [1.5 * time, 5.1 + 3.6 * time - 2.9 * time * time];
      model.ball(0.2, drop, { x: 2.4 + reach * Math.cos(angle), y, z: reach * Math.sin(angle) }, 0);
    }
  }
}
