/*
 * Builds a night club in nested frames. The block is shifted to -3, -3, which leaves more ground
 * on the positive sides; each wall is drawn in its own frame, and the roof's origin is the top of
 * the edge slab, at HEIGHT + 0.9. Dance floor, dancers, mirror ball and desk share that roof
 * origin. Loop indexes set the positions, while model.random varies the brightness of the floor
 * and the sparkle of the ball.
 */
import { rider } from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material, STEEL } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';
import { door, onWalls } from '../../kit/walls.ts';
import { gas, NIGHT_WALL, neonEdge, plaza } from './night.ts';

const SIZE = [46, 46] as const;
const HEIGHT = 11;
const PINK = '#ff3cc8';
/** Colours of an equalizer bar, from bottom to top. */
const LEVELS = ['#3fe8ff', '#3f9fff', '#7f5fff', '#c84fff', '#ff3cc8', '#ff3c7a', '#ff8a3c', '#ffd23c'];
const TILES = ['#ff3cc8', '#3fe8ff', '#7f5fff', '#ffd23c', '#3cff9a'];

/** A club with equalizer bars on its walls, and a dance floor on its roof. */
export default function club(model: Model): void {
  plaza(model, 63, PINK, [
    [-24, 27],
    [27, -24],
    [16, 28],
    [28, 16],
  ]);
  model.at({ x: -3, z: -3 }, () => {
    model.box([SIZE[0], HEIGHT, SIZE[1]], BLACK);
    onWalls(model, SIZE, (length, side) => {
      // Only sides 0 and 1 get bars and a door; the other walls stay plain black.
      if (side < 2) drawMusic(model, length, side);
    });
    model.box([SIZE[0] + 1.4, 0.9, SIZE[1] + 1.4], NIGHT_WALL, { y: HEIGHT });
    neonEdge(model, [SIZE[0] + 1.6, SIZE[1] + 1.6], HEIGHT + 0.4, PINK, 0.55);
    model.at({ y: HEIGHT + 0.9 }, () => drawRoof(model));
  });
}

function drawMusic(model: Model, length: number, side: number): void {
  const bars = 22;
  for (let bar = 0; bar < bars; bar++) {
    const x = ((bar + 0.5) / bars - 0.5) * (length - 1);
    // Leaves out the four middle bars to make room for the door. The nearest ones left are centred
    // 5.1 from the middle, clear of the neon frame, which ends at 3.7.
    if (Math.abs(x) < 4) continue;
    // The product of sine and cosine stays within -1 and 1, so 3 to 8 of the eight levels are lit.
    // Bar 0 on side 0 gives 3 + round(2.4) = 5. Adding side makes the two walls differ.
    const loud = 3 + Math.round(2.4 + 2.6 * Math.sin(bar * 1.3 + side) * Math.cos(bar * 0.45));
    // Levels from loud upwards are still drawn, but in the wall's dark material, so each bar keeps
    // its full height.
    for (const [level, color] of LEVELS.entries())
      model.box([1.5, 0.95, 0.2], level < loud ? gas(color, 1.7) : NIGHT_WALL, { x, y: 0.9 + level * 1.2 });
  }
  for (const [width, height, color] of [
    [7, 8.4, PINK],
    [5.6, 7.2, '#3fe8ff'],
  ] as const) {
    for (const x of [-width / 2, width / 2]) model.box([0.4, height, 0.5], gas(color), { x });
    model.box([width + 0.4, 0.4, 0.5], gas(color), { y: height });
  }
  door(model, [3.4, 4.4], material('#5a2f7a', { glow: '#a84fff', strength: 0.6 }), {}, DARK);
  model.box([4.6, 0.1, 7], material('#c81f5a', { glow: '#ff2f7a', strength: 0.35 }), { y: 0.32, z: 3.6 });
  for (const x of [-2.8, 2.8]) for (const z of [3, 6.6]) model.cylinder(0.14, 2, STEEL, { x, y: 0.3, z }, 8);
}

function drawRoof(model: Model): void {
  const tiles = 9;
  for (let tile = 0; tile < tiles * tiles; tile++) {
    const [column, row] = [tile % tiles, Math.floor(tile / tiles)];
    // The product term breaks up the regular diagonals that the first two terms alone would make.
    // Column 1, row 2 gives 2 + 6 + 2 = 10, which wraps to the first of the five colours.
    const color = cycle(TILES, column * 2 + row * 3 + ((column * row) % 3));
    model.box([3.6, 0.2, 3.6], gas(color, 0.75 + 0.5 * model.random()), {
      x: (column - 4) * 4,
      z: (row - 4) * 4,
    });
  }
  for (let dancer = 0; dancer < 46; dancer++) {
    // Starting at reach 6 keeps the dancers clear of the mirror ball and its stand. The square
    // root thins the growth in reach, so the outer part of the floor doesn't look empty.
    const [angle, reach] = [dancer * 2.4, 6 + Math.sqrt(dancer / 46) * 12];
    drawDancer(model, dancer, {
      x: reach * Math.cos(angle),
      y: 0.2,
      z: reach * Math.sin(angle),
      turn: angle,
    });
  }
  drawMirrorBall(model, { y: 7.6 });
  towardsTheViewer(model, 0, () => drawDesk(model, { z: -21 }));
}

function drawDancer(model: Model, index: number, place: Placement): void {
  model.at({ ...place, scale: 0.72 }, () => {
    // The legs end at 1.4, slightly above the rider's origin at 1.3, so the two parts join.
    for (const z of [-0.4, 0.4]) model.bar([0, 0, z], [0, 1.4, z * 0.8], 0.26, DARK, 6);
    rider(model, index, { y: 1.3 }, index % 3 > 0);
  });
}

function drawMirrorBall(model: Model, place: Placement): void {
  const [rows, radius] = [12, 4.2];
  model.at(place, () => {
    model.ball(radius * 0.97, STEEL, {}, 2);
    // Rows 0 and 12 would be the poles, where the ring has no radius, so the loop leaves them out.
    for (let row = 1; row < rows; row++) {
      const tilt = (row / rows) * Math.PI;
      // Fewer tiles go into the smaller rings, which keeps their spacing similar: 26 at the
      // equator, but 26 * 0.259, rounded to 7, in row 1.
      const count = Math.max(6, Math.round(26 * Math.sin(tilt)));
      for (const [x, , z] of ringOf(count, radius * Math.sin(tilt), 0)) {
        const shine =
          model.random() < 0.42
            ? gas(model.pick(['#ffffff', '#ffb8ee', '#a8f4ff']), 1.9)
            : material('#8f94c8', { gloss: 0.9, glow: '#7f7fe0', strength: 0.6 });
        // The outer frame turns the tile to face away from the axis, and the inner one then tilts
        // it up or down to follow the sphere. A box stands on its origin, so y -0.42 centres the
        // tile on the point it pivots about.
        model.at({ x, y: radius * Math.cos(tilt), z, turn: Math.atan2(x, z) }, () =>
          model.at({ tilt: tilt - Math.PI / 2 }, () => model.box([0.84, 0.84, 0.2], shine, { y: -0.42 })),
        );
      }
    }
    for (const [x, , z] of ringOf(3, 3.4, 0))
      model.bar([x, -7.4, z], [x * 0.4, -3.6, z * 0.4], 0.25, STEEL, 6);
    for (const [index, [x, , z]] of ringOf(4, 11, 0).entries())
      model.light(17, { x, y: -1, z }, cycle(TILES, index), 1.5);
  });
}

function drawDesk(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([9, 3, 3], NIGHT_WALL);
    model.box([8.6, 0.5, 0.2], gas('#3fe8ff'), { y: 1.3, z: 1.5 });
    // The quarter turn makes the figure face along z, over the front of the desk.
    rider(model, 5, { y: 3, z: -0.4, turn: -Math.PI / 2, scale: 1.1 }, true);
    for (const x of [-7, 7]) {
      model.box([4, 9, 3.4], BLACK, { x });
      for (const y of [1.8, 4.6, 7.4]) {
        model.ring(1.15, 0.2, gas(PINK, 1.7), { x, y, z: 1.75 });
        model.ball(0.8, NIGHT_WALL, { x, y, z: 1.7, scale: [1, 1, 0.3] }, 1);
      }
    }
  });
}
