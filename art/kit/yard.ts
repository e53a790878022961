/*
 * Draws furniture, plants and lights for gardens, each as a separate function that places simple
 * shapes inside its own `place`. Stepping stones and string lights instead run between two points
 * in the caller's coordinates, and work out how many pieces fit the distance. `backDoor` combines
 * parts from the wall and garden kits.
 */
import { flowerBed } from './garden.ts';
import { cycle } from './lists.ts';
import { BARK, DARK, type Material, material, PAVING, STONE, shaded, WHITE, WOOD } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';
import { door, wallLamp } from './walls.ts';

/** Objects in gardens. */

const ROSES = ['#f2416e', '#ff7aa8', '#ffb3cb', '#ffffff'];

export function steppingStones(model: Model, [x, z]: FlatPoint, [toX, toZ]: FlatPoint, width = 1.3): void {
  // At least two stones, since the next step divides by `count - 1`. A path of 5.1 m gets six,
  // 1.02 m apart, with one on each end point.
  const count = Math.max(2, Math.round(Math.hypot(toX - x, toZ - z) / 0.85));
  // Points the stone's z axis along the path, so that `width` lies across it.
  const turn = Math.atan2(toX - x, toZ - z);
  for (let stone = 0; stone < count; stone++) {
    const part = stone / (count - 1);
    const place = { x: x + (toX - x) * part, z: z + (toZ - z) * part, turn: turn + 0.1 * (stone % 2) };
    model.box([width, 0.08, 0.66], PAVING, place);
  }
}

export function lounger(model: Model, place: Placement, cushion = '#ffb24a'): void {
  model.at(place, () => {
    model.box([0.8, 0.3, 1.7], WHITE);
    model.box([0.8, 0.12, 0.9], material(cushion), { y: 0.3, z: -0.7, tilt: -0.7 });
  });
}

/** A flowering plant that climbs a wall. `place` is the middle of the wall's bottom edge. */
export function climber(
  model: Model,
  [width, height]: FlatPoint,
  place: Placement,
  blossoms: readonly string[] = ROSES,
): void {
  const green = material('#4a9434', { pattern: 'leaf' });
  const leaves = Math.round(width * height * 5);
  model.at(place, () => {
    for (let leaf = 0; leaf < leaves; leaf++) {
      // The power draws leaves towards the ground: a random 0.5 becomes 0.41 of the height.
      const y = height * model.random() ** 1.3;
      // The plant tapers from 1.1 times the width at the bottom to 0.6 at the top.
      const x = (model.random() - 0.5) * width * (1.1 - (0.5 * y) / height);
      const isBlossom = blossoms.length > 0 && leaf % 3 === 0;
      const paint = isBlossom
        ? material(cycle(blossoms, leaf / 3))
        : shaded(green, 0.75 + 0.5 * model.random());
      const size = isBlossom ? 0.17 : 0.27;
      // Blossoms sit further out than leaves, which would otherwise hide them.
      model.ball(size, paint, { x, y, z: isBlossom ? 0.26 : 0.1, scale: [1, 1, 0.7] }, 0);
    }
  });
}

/** A stack of logs. `logs` counts the lowest row. */
export function firewood(model: Model, logs: number, place: Placement): void {
  model.at(place, () => {
    for (let row = 0; row < 4; row++) {
      // Each row has one log less, so fewer than four logs at the bottom simply give a lower
      // stack.
      for (let log = 0; log < logs - row; log++) {
        // Centres the row, which puts its logs over the gaps below. Three logs lie at -0.46, 0 and
        // 0.46, the next two at -0.23 and 0.23. With rows 0.4 apart, logs of radius 0.23 just
        // touch.
        const x = (log - (logs - row - 1) / 2) * 0.46;
        const y = 0.24 + row * 0.4;
        model.bar([x, y, -0.7], [x, y, 0.7], 0.23, shaded(BARK, 0.85 + 0.4 * model.random()), 7);
        // A pale cut face at the +z end, thinner than the log so that a ring of bark remains.
        model.bar([x, y, 0.7], [x, y, 0.74], 0.18, material('#e2b077'), 7);
      }
    }
  });
}

export function campfire(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let stone = 0; stone < 9; stone++) {
      const angle = (stone / 9) * 2 * Math.PI;
      const at = { x: 0.95 * Math.cos(angle), y: 0.12, z: 0.95 * Math.sin(angle) };
      model.ball(0.27, shaded(STONE, 0.7), at, 0);
      // Stones 0, 3 and 6 each carry a log that leans to a shared tip above the middle.
      if (stone % 3 === 0) model.bar([at.x * 0.8, 0.1, at.z * 0.8], [0, 0.8, 0], 0.13, BARK, 6);
    }
    // The inner flame is thinner but taller, and breaks through the outer one about 1.1 above
    // their base.
    for (const [radius, height, color, strength] of [
      [0.52, 1.5, '#ff7a1c', 2.2],
      [0.32, 1.9, '#ffc23c', 2.8],
    ] as const) {
      model.cylinder([radius, 0.02], height, material(color, { glow: color, strength }), { y: 0.15 }, 7);
    }
    model.light(9, { y: 1.6 }, '#ff9a45', 1.6);
  });
}

/** A sagging cord with bulbs between two points. */
export function stringLights(model: Model, from: Point, to: Point, sag = 0.7): void {
  const colors = ['#ffcf6a', '#ffb04a', '#fff0c0'];
  // Counts by the straight distance, without the sag: 6 m gives eight bulbs. Two equal points give
  // none, and nothing is drawn.
  const bulbs = Math.ceil(Math.hypot(to[0] - from[0], to[1] - from[1], to[2] - from[2]) / 0.75);
  const point = (part: number): Point => [
    from[0] + (to[0] - from[0]) * part,
    from[1] + (to[1] - from[1]) * part - 4 * sag * part * (1 - part),
    from[2] + (to[2] - from[2]) * part,
  ];
  for (let bulb = 0; bulb < bulbs; bulb++) {
    const [start, end] = [point(bulb / bulbs), point((bulb + 1) / bulbs)];
    model.bar(start, end, 0.035, DARK, 4);
    const glow = cycle(colors, bulb);
    const [x, y, z] = point((bulb + 0.5) / bulbs);
    // Lowered by its own radius, so the bulb hangs from the cord.
    model.ball(0.14, material('#fff0c8', { glow, strength: 2.8 }), { x, y: y - 0.14, z }, 1);
  }
}

export function hammock(model: Model, length: number, cloth: string, place: Placement): void {
  const parts = 8;
  // Lowest in the middle at 0.9 and highest at the ends at 2, just below the tops of the posts at
  // 2.2.
  const height = (part: number) => 0.9 + 1.1 * (2 * (part / parts) - 1) ** 2;
  model.at(place, () => {
    for (const side of [-1, 1]) model.box([0.16, 2.2, 0.16], WOOD, { x: (side * length) / 2 });
    for (let part = 0; part < parts; part++) {
      const [left, right] = [part, part + 1].map((end) => (end / parts - 0.5) * length) as [number, number];
      // The first and last strips are narrow, where the cloth gathers at the posts.
      const half = part && part < parts - 1 ? 0.55 : 0.2;
      const [low, high] = [height(part), height(part + 1)];
      const paint = part % 2 ? WHITE : material(cloth);
      model.quad(
        [left, low, half],
        [right, high, half],
        [right, high + 0.1, -half],
        [left, low + 0.1, -half],
        paint,
      );
    }
  });
}

export function swing(model: Model, color: string, place: Placement): void {
  const frame = material(color);
  model.at(place, () => {
    for (const x of [-1.6, 1.6]) {
      for (const z of [-0.9, 0.9]) model.bar([x, 0, z], [x, 2.7, 0], 0.1, frame, 6);
    }
    model.bar([-1.8, 2.7, 0], [1.8, 2.7, 0], 0.11, frame, 6);
    for (const x of [-0.75, 0.75]) {
      // The seats hang at different points of their swing. Ropes and seat share this z, so they
      // stay joined.
      const z = x > 0 ? 0.5 : -0.2;
      for (const side of [-0.28, 0.28]) model.bar([x + side, 2.7, 0], [x + side, 0.8, z], 0.035, DARK, 4);
      model.box([0.7, 0.12, 0.4], material('#ffcf3f'), { x, y: 0.72, z });
    }
  });
}

/** The back of a house, with a door, a rain barrel and flowers. `place` is the bottom of the wall. */
export function backDoor(model: Model, leaf: Material, place: Placement): void {
  model.at(place, () => {
    door(model, [1.1, 2.1], leaf, { y: 0.2 });
    wallLamp(model, { y: 2.6 });
    model.box([1.8, 0.24, 0.9], STONE, { z: 0.45 });
    model.cylinder([0.42, 0.46], 1.1, WOOD, { x: 1.5, z: 0.6 }, 14);
    // The water rises 0.02 above the barrel's rim, or the barrel's top would cover it.
    model.cylinder(0.4, 0.04, material('#3fa8d0', { gloss: 0.6 }), { x: 1.5, y: 1.08, z: 0.6 }, 14);
    for (const y of [0.25, 0.8]) model.cylinder(0.48, 0.07, DARK, { x: 1.5, y, z: 0.6 }, 14);
    flowerBed(model, [2, 0.6], { x: -2, z: 0.6 }, 12);
  });
}
