/*
 * Lays out a power plant on a large plot: two cooling towers, a turbine hall, a chimney,
 * transformers, a pylon and the pipes between towers and hall. Each part has its own helper that
 * works in local coordinates, so a part can be moved or scaled by its placement, as the second
 * tower shows. The pipes are the exception: they use plot coordinates and must be adjusted by hand
 * when the hall or a tower moves. Curved shapes are computed from small radius functions that
 * several steps share.
 */
import { hedge } from '../../kit/garden.ts';
import { BLACK, CONCRETE, CREAM, DARK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, vent } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';
import { cornice, door, onWalls, wallWindow } from '../../kit/walls.ts';

const BRICK = material('#b5654a', { pattern: 'brick', size: 0.5 });
const SHELL = material('#ddd6c8', { pattern: 'rough' });
const BOLT = material('#ffd23a', { gloss: 0.5, glow: '#ffc23a', strength: 1.5 });
const RED = material('#d8402f', { glow: '#ff5040', strength: 0.15 });
const WARNING = material('#ff5a40', { glow: '#ff4030', strength: 3.2 });
const COPPER = material('#d8824a', { gloss: 0.6 });

/** Two cooling towers, a striped chimney, and a glowing turbine hall with a lightning bolt. */
export default function powerPlant(model: Model): void {
  paving(model, [31.6, 31.6], material('#a5a298', { pattern: 'rough' }));
  drawCoolingTower(model, { x: -8.4, z: -8.2 });
  drawCoolingTower(model, { x: 5, z: -9.4, scale: 0.88 });
  model.at({ x: -4.2, y: 0.16, z: 5.6 }, () => drawHall(model));
  drawStack(model, { x: -13.4, z: 1.4 });
  model.at({ x: 10.6, y: 0.16, z: 6.6 }, () => drawTransformers(model));
  drawPylon(model, { x: 12.4, z: -2.4 });
  drawPipes(model);
  hedge(model, [-14.8, 15], [3, 15], 0.9, 0.9);
  roundTree(model, { x: 14, z: 14.2, scale: 0.6 });
  roundTree(model, { x: 14, z: -13.6, scale: 0.75 });
  for (const x of [-13, -4, 5]) streetLamp(model, { x, z: 13.6 }, 4.2);
}

function drawCoolingTower(model: Model, place: Placement): void {
  const height = 19;
  // A hyperbola over the height, with part running from 0 at the lower edge to 1 at the top. The
  // waist of 4.1 is at part 0.72; the radius is about 6.68 at the bottom and 4.58 at the top.
  const radius = (part: number) => 4.1 * Math.sqrt(1 + ((part - 0.72) / 0.56) ** 2);
  const levels = Array.from({ length: 17 }, (_, level) => level / 16);
  const profile = levels.map((part): FlatPoint => [radius(part), 1.6 + part * (height - 1.6)]);
  model.at(place, () => {
    model.cylinder(7, 0.5, CONCRETE, {}, 40);
    for (const [x, z] of [
      [-6, -7],
      [5, -8],
      [6, 6.6],
    ] as const)
      model.light(9, { x, y: 3, z }, '#ffb45c', 1.4);
    for (let leg = 0; leg < 24; leg++) {
      // Odd legs lean one step forward and even legs one step back, so they cross in pairs: leg 1
      // runs from 1 to 2 and leg 2 from 2 to 1. Leg 23 pairs with leg 0 across the full circle,
      // which is why the number of legs must stay even.
      const [from, to] = [(leg / 24) * 2 * Math.PI, ((leg + (leg % 2 ? 1 : -1)) / 24) * 2 * Math.PI];
      const at = (angle: number, y: number): Point => [6.7 * Math.cos(angle), y, 6.7 * Math.sin(angle)];
      // The feet start inside the 0.5 high slab, and the tops end 0.3 above the shell's lower edge
      // at 1.6, so no gap shows at either end.
      model.bar(at(from, 0.4), at(to, 1.9), 0.16, CONCRETE, 5);
    }
    model.revolve(profile, SHELL, {}, 48);
    for (const [level, paint] of [
      [13, RED],
      [14, WHITE],
      [15, RED],
    ] as const) {
      // Each band reuses two neighbouring points of the shell, pushed out by 0.05 so that the
      // paint does not share a surface with it. Level 15 takes points 15 and 16, the last ones in
      // the profile.
      const band = profile.slice(level, level + 2).map(([reach, y]): FlatPoint => [reach + 0.05, y]);
      model.revolve(band, paint, {}, 48);
    }
    const top = radius(1);
    // The profile goes over the rim, down the inside and in to the middle, which closes the mouth
    // 2.4 below the top.
    model.revolve(
      [
        [top, height],
        [top - 0.4, height],
        [top - 0.7, height - 2.4],
        [0.01, height - 2.4],
      ],
      shaded(SHELL, 0.5),
      {},
      48,
    );
    const steam = material('#ffffff', { glow: '#cfd8f0', strength: 0.12 });
    for (let puff = 0; puff < 46; puff++) {
      // A fixed turn of 2.4 radians with a square root for the reach spreads the puffs evenly over
      // the disc instead of crowding them in the middle.
      const [angle, reach] = [puff * 2.4, 3.1 * Math.sqrt(puff / 46)];
      const size = 0.75 + 0.5 * model.random();
      // Puffs near the middle may rise higher: the random part is scaled by 3.4 * 0.6 = 2.04 at
      // the centre and by only about 0.2 at the edge, so the steam forms a mound.
      const y = height - 0.8 + (3.4 - reach) * 0.6 * model.random();
      model.ball(size, steam, { x: reach * Math.cos(angle), y, z: reach * Math.sin(angle) }, 2);
    }
    for (let lamp = 0; lamp < 6; lamp++) {
      const angle = (lamp / 6) * 2 * Math.PI + 0.4;
      model.ball(0.2, WARNING, { x: top * Math.cos(angle), y: height + 0.1, z: top * Math.sin(angle) }, 1);
    }
  });
}

function drawHall(model: Model): void {
  const [width, depth, height] = [18, 9, 8];
  model.box([width, height, depth], BRICK);
  onWalls(model, [width, depth], (length, side) => {
    // Bays are about 3 wide: 6 on the long walls and 3 on the short ones. There is one pier more
    // than bays, since both ends need one.
    const bays = Math.round(length / 3);
    for (let bay = 0; bay <= bays; bay++)
      model.box([0.6, height, 0.4], shaded(BRICK, 0.8), { x: (bay / bays - 0.5) * (length - 0.5) });
    for (let bay = 0; bay < bays; bay++) {
      // The half step puts the window in the middle between two piers; it must use the same length
      // - 0.5 as the piers to stay centred.
      const x = ((bay + 0.5) / bays - 0.5) * (length - 0.5);
      if (side === 0 && bay === 1) door(model, [1.9, 2.9], material('#2f6f78'), { x });
      else wallWindow(model, [1.7, 4.8], { x, y: 1.5 }, { bars: 2, frame: DARK, lit: 0.95, strength: 1.1 });
      if (bay % 2) model.light(8, { x, y: 3, z: 2.4 }, '#ffae54', 1.3);
    }
  });
  const roof = cornice(model, [width, depth], height, CREAM);
  flatRoof(model, [width + 0.8, depth + 0.8], roof, CREAM, { height: 0.5 });
  model.at({ y: roof + 0.1 }, () => {
    model.box([3.4, 0.6, 1.4], DARK, { x: 4.2, z: 1.6 });
    drawBolt(model, { x: 4.2, y: 0.6, z: 1.6, turn: Math.PI / 4, scale: 1.15 });
    for (const x of [-6.4, -3.6]) airConditioner(model, { x, z: -1.4, scale: 1.2 });
    for (const x of [-6.6, -4.8, -3]) vent(model, { x, z: 1.8, scale: 1.2 });
  });
}

function drawBolt(model: Model, place: Placement): void {
  const outline: FlatPoint[] = [
    [-0.5, 0],
    [1.6, 3.2],
    [0.5, 3.2],
    [1.4, 6],
    [-1.2, 2.5],
    [0, 2.5],
  ];
  model.at(place, () => model.slab(outline, 0.8, BOLT));
}

function drawStack(model: Model, place: Placement): void {
  const parts = 9;
  model.at(place, () => {
    model.box([3, 2.4, 3], BRICK);
    for (let part = 0; part < parts; part++) {
      const radius = 1.15 - part * 0.05;
      const paint = part % 2 ? WHITE : RED;
      // Each part ends with the radius at which the next one begins, so the chimney tapers without
      // steps from 1.15 to 0.7. With nine parts, both the first and the last are red.
      model.cylinder([radius, radius - 0.05], 2.5, paint, { y: part * 2.5 }, 22);
    }
    model.cylinder(0.85, 0.4, BLACK, { y: parts * 2.5 }, 20);
    for (const y of [12.6, 22]) model.ball(0.24, WARNING, { x: 0.75, y, z: 0.75 }, 1);
  });
}

function drawTransformers(model: Model): void {
  model.box([8.4, 0.2, 8.6], CONCRETE);
  for (const z of [-2.7, 0, 2.7]) {
    model.at({ z, y: 0.2 }, () => {
      model.box([4, 2, 1.8], material('#6f8a94'));
      for (let fin = 0; fin < 7; fin++) model.box([0.16, 1.6, 2.1], STEEL, { x: -1.7 + fin * 0.56, y: 0.2 });
      for (const x of [-1.2, 0, 1.2]) {
        // The discs are 0.14 thick and 0.28 apart, so the copper rod shows through the gaps.
        for (let disc = 0; disc < 4; disc++) model.cylinder(0.28, 0.14, WHITE, { x, y: 2 + disc * 0.28 }, 10);
        model.cylinder(0.13, 1.5, COPPER, { x, y: 2 }, 8);
        model.ball(0.22, BOLT, { x, y: 3.5 }, 1);
      }
    });
  }
  for (const x of [-4, 4]) for (const z of [-4, 0, 4]) model.box([0.16, 1.7, 0.16], BOLT, { x, z });
  for (const y of [0.8, 1.5]) {
    for (const x of [-4, 4]) model.box([0.08, 0.1, 8], STEEL, { x, y });
    for (const z of [-4, 4]) model.box([8, 0.1, 0.08], STEEL, { y, z });
  }
  model.light(8, { y: 4.4 }, '#ffd27a', 1.2);
}

function drawPylon(model: Model, place: Placement): void {
  const height = 14;
  // Half the width at height y: 1.5 at the ground and 0.33 at the top. Legs and braces both use
  // this straight taper, so the brace ends lie on the legs.
  const half = (y: number) => 1.5 * (1 - (0.78 * y) / height);
  model.at(place, () => {
    const corners = [
      [1, 1],
      [1, -1],
      [-1, -1],
      [-1, 1],
    ] as const;
    corners.forEach(([x, z], index) => {
      const [nextX, nextZ] = corners[(index + 1) % 4] as readonly [number, number];
      model.bar([x * 1.5, 0, z * 1.5], [x * half(height), height, z * half(height)], 0.13, STEEL, 5);
      for (let part = 0; part < 6; part++) {
        const [low, high] = [(part / 6) * height, ((part + 1) / 6) * height];
        const from: Point = [x * half(low), low, z * half(low)];
        // Each brace climbs from one corner to the next one along, so the corners have to be
        // listed in order around the square.
        model.bar(from, [nextX * half(high), high, nextZ * half(high)], 0.07, STEEL, 4);
      }
    });
    for (const y of [9, 11.6]) {
      model.box([0.3, 0.3, 7], STEEL, { y });
      for (const z of [-3.2, 3.2]) model.cylinder(0.2, 1, WHITE, { y: y - 1, z }, 8);
    }
    model.ball(0.22, WARNING, { y: height }, 1);
  });
}

function drawPipes(model: Model): void {
  for (const [index, x] of [-10.4, -8.8, 1.6].entries())
    tube(
      model,
      [
        [x, 0.8, -3],
        [x, 2.6 + index * 0.4, -1.6],
        [x, 2.6 + index * 0.4, 0.4],
        [x, 2.4, 1.4],
      ],
      0.5,
      index === 1 ? RED : STEEL,
    );
}
