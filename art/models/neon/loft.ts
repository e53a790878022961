/*
 * Builds a brick block of two wings on a neon-edged lot, with a roof garden on one wing, a tank on
 * the other and a pool beside them. The default function lays out the lot and calls drawHall for
 * each wing; drawHall fills two walls bay by bay and hands the windows to drawWindow. The garden
 * and tank are placed by heights worked out separately from drawHall, so both must change
 * together.
 */
import { pool } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { parasol } from '../../kit/street.ts';
import { door, onWalls, pane } from '../../kit/walls.ts';
import { lounger, stringLights } from '../../kit/yard.ts';
import { CITY_LIGHT, gas, neonEdge, plaza } from './night.ts';

const BRICK = material('#8f4a5c', { pattern: 'brick', size: 0.6, glow: '#8f3f6a', strength: 0.16 });
const DECK = material('#a9713f', { pattern: 'plank', size: 0.5 });
const FLOOR = 5;
const PINK = '#ff3cc8';

/** An old factory with flats. Each window has its own colour. */
export default function loft(model: Model): void {
  plaza(model, 63, PINK, [
    [10, 26],
    [26, 10],
    [-16, 27],
  ]);
  drawHall(model, [50, 20], 6, { x: -3, z: -18 });
  drawHall(model, [19, 30], 4, { x: -18.4, z: 7 });
  // The roof of this wing starts at 4 * 5 + 0.6 = 20.6, and the garden's origin lies 0.8 higher,
  // at 21.4. The 4 here repeats the floor count passed to drawHall, as the 6 for the tank does.
  model.at({ x: -18.4, y: 4 * FLOOR + 1.4, z: 7 }, () => drawRoofGarden(model));
  drawTank(model, { x: 13, y: 6 * FLOOR + 1.4, z: -20 });
  model.at({ x: 8, y: 0.3, z: 10 }, () => {
    pool(model, [17, 9], {});
    for (const x of [-6, -2, 2, 6]) lounger(model, { x, z: 8, scale: 2 }, '#ff7ad8');
  });
}

function drawHall(model: Model, size: FlatPoint, floors: number, place: Placement): void {
  const height = floors * FLOOR;
  model.at(place, () => {
    model.box([size[0], height + 0.6, size[1]], BRICK);
    onWalls(model, size, (length, side) => {
      if (side > 1) return;
      // Bays are fitted to the wall: a length of 50 gives 9 bays of about 5.56, and 20 gives 4
      // bays of 5. A length under 2.7 would round to 0 and break the division.
      const bays = Math.round(length / 5.4);
      const width = length / bays;
      for (let bay = 0; bay < bays; bay++)
        for (let floor = 0; floor < floors; floor++) {
          const at = { x: (bay + 0.5) * width - length / 2, y: floor * FLOOR + 0.9 };
          // The door takes the middle bay of the ground floor: index 4 of 9, or index 2 of 4.
          if (!floor && bay === Math.floor(bays / 2))
            door(model, [2.4, 3.6], gas(PINK, 0.7), { x: at.x, y: 0.3 }, DARK);
          else drawWindow(model, [width - 1.4, 3.4], at);
        }
      // Counts one past the bays so that both ends of the wall get a pier.
      for (let pier = 0; pier <= bays; pier++)
        model.box([0.8, height, 0.6], BRICK, { x: pier * width - length / 2 });
    });
    flatRoof(model, [size[0] + 1, size[1] + 1], height + 0.6, BRICK, { height: 0.9, floor: DARK });
    neonEdge(model, [size[0] + 1.2, size[1] + 1.2], height + 1.5, PINK, 0.42);
  });
}

function drawWindow(model: Model, [width, height]: FlatPoint, place: Placement): void {
  const isLit = model.random() < 0.84;
  const color = model.pick(CITY_LIGHT);
  const light = isLit
    ? { glow: color, strength: 1.1 + 0.8 * model.random() }
    : { glow: '#27406b', strength: 0.25 };
  model.at(place, () => {
    pane(model, [width, height], material('#4a5f8a', { pattern: 'pane', chance: model.random(), ...light }), {
      z: 0.05,
    });
    for (let bar = 1; bar < 4; bar++)
      model.box([0.14, height, 0.14], DARK, { x: (bar / 4 - 0.5) * width, z: 0.06 });
    for (const y of [0, height / 2, height]) model.box([width, 0.14, 0.14], DARK, { y, z: 0.06 });
    if (isLit && model.random() < 0.4)
      model.ball(
        0.55,
        material('#1c1c30'),
        { x: (model.random() - 0.5) * width * 0.6, y: 1.9, z: 0.1, scale: [0.8, 1, 0.2] },
        1,
      );
  });
}

function drawRoofGarden(model: Model): void {
  model.box([17, 0.3, 28], DECK, { y: -0.2 });
  const posts: FlatPoint[] = [
    [-8, -13],
    [8, -13],
    [8, 13],
    [-8, 13],
  ];
  for (const [index, [x, z]] of posts.entries()) {
    // The index wraps, so the last post is joined to the first and the strings close into a loop.
    // The posts must be listed in order around the deck, or strings would cross it.
    const [toX, toZ] = cycle(posts, index + 1);
    model.box([0.3, 5, 0.3], DARK, { x, z });
    stringLights(model, [x, 5, z], [toX, 5, toZ], 1.4);
  }
  for (const [z, color] of [
    [-8, '#3fe8ff'],
    [0, '#ff3cc8'],
    [8, '#ffb52e'],
  ] as const)
    parasol(model, color, { x: 1.5, y: 0.1, z, scale: 1.9 });
  model.light(13, { x: 2, y: 5, z: 3 }, '#ffb070', 1.6);
}

function drawTank(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-2, 2]) for (const z of [-2, 2]) model.box([0.4, 3.4, 0.4], DARK, { x, z });
    // The barrel starts 0.2 below the tops of the legs, so no gap shows. It ends at 3.2 + 5.4 =
    // 8.6, where the cone begins.
    model.cylinder(
      3.3,
      5.4,
      material('#a9713f', { pattern: 'plank', size: 0.7, glow: '#a95f3f', strength: 0.2 }),
      { y: 3.2 },
      28,
    );
    model.cylinder([3.7, 0.1], 2.4, DARK, { y: 8.6 }, 28);
    for (const [y, color] of [
      [4.2, '#3fe8ff'],
      [7.6, PINK],
    ] as const)
      model.ring(3.4, 0.22, gas(color), { y, tilt: Math.PI / 2 });
  });
}
