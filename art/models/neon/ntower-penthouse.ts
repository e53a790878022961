/*
 * Piles up 19 glazed floors above a square lobby, each turned a little further than the one below,
 * and puts a pool terrace on top. turnOf supplies the angle to the floors and the terrace alike,
 * which keeps the roof in line with the twist. All of it stands in one shifted placement, so the
 * parts share a centre.
 */
import { cycle } from '../../kit/lists.ts';
import { DARK, material, PAVING } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { parasol } from '../../kit/street.ts';
import { glazing, prism, roundedPlan, scaledPlan } from '../../kit/towers.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { door, onWalls } from '../../kit/walls.ts';
import { lounger } from '../../kit/yard.ts';
import { gas, NIGHT_WALL, neonEdge, plaza } from './night.ts';

const FLOORS = 19;
const FLOOR = 3.9;
const PLAN = roundedPlan([30, 30], [7, 7, 7, 7]);
const GOLD = '#ffb04a';
const WARM = ['#ffb04a', '#ff9a3a', '#ffd08a', '#ff8ac0'];

/** Floors that are rotated step by step, with gardens on their corners and a pool on the roof. */
export default function neonPenthouse(model: Model): void {
  plaza(model, 63, GOLD, [
    [-20, 27],
    [27, -20],
    [26.5, 26.5],
  ]);
  model.at({ x: -3, z: -3 }, () => {
    drawLobby(model);
    for (let floor = 0; floor < FLOORS; floor++) drawFloor(model, floor);
    // Takes the place of floor 19: it starts at 6.6 + 19 * 3.9 = 80.7 and is turned by 19 * 0.045
    // = 0.855, one step beyond the last floor.
    model.at({ y: 6.6 + FLOORS * FLOOR, turn: turnOf(FLOORS) }, () => drawTerrace(model));
  });
}

function turnOf(floor: number): number {
  return floor * 0.045;
}

function drawFloor(model: Model, floor: number): void {
  const [y, turn] = [6.6 + floor * FLOOR, turnOf(floor)];
  // The hue passes through the end of the colour circle, so the remainder is taken below: floor 0
  // has 330, floor 9 has 363, which becomes 3, and floor 18 has 36.
  const hue = 330 + (floor / FLOORS) * 70;
  prism(model, scaledPlan(PLAN, 1.06, turn), y, 0.5, NIGHT_WALL);
  // Slightly larger than the slab and thinner, so the light shows as a stripe with dark above and
  // below it.
  prism(
    model,
    scaledPlan(PLAN, 1.075, turn),
    y + 0.1,
    0.28,
    gas(`hsl(${Math.round(hue) % 360}, 100%, 62%)`, 1.7),
  );
  glazing(model, scaledPlan(PLAN, 0.92, turn), y + 0.5, FLOOR - 0.5, {
    tint: '#4f5f8f',
    pane: 2,
    lit: 0.72,
    light: WARM,
    bars: DARK,
  });
  if (floor % 3) return;
  // Bushes grow on every third floor. Adding the floor's own turn keeps them at the same places on
  // the slab as it rotates.
  for (const corner of [0.35, 1.9])
    model.at({ turn: turn + corner }, () => bush(model, { y: y + 0.5, z: 14.6, scale: 0.9 }));
}

function drawLobby(model: Model): void {
  const size = [36, 36] as const;
  model.box([size[0], 6, size[1]], NIGHT_WALL, { y: 0.3 });
  onWalls(model, size, (length, side) => {
    if (side > 1) return;
    for (let bay = 0; bay < 9; bay++) {
      // Nine bays of 4 on a wall of 36 put bay 0 at -16 and bay 4, the door, exactly in the
      // middle.
      const x = ((bay + 0.5) / 9 - 0.5) * length;
      if (bay === 4) door(model, [2.8, 4.2], gas(GOLD, 0.8), { x, y: 0.3 }, DARK);
      else
        model.box(
          [2.8, 4, 0.2],
          material('#a07f5f', { pattern: 'pane', glow: cycle(WARM, bay), strength: 1.5 }),
          { x, y: 1 },
        );
    }
    model.light(13, { y: 4, z: 6 }, '#ffb070', 1.6);
  });
  neonEdge(model, [size[0] + 0.6, size[1] + 0.6], 6, GOLD, 0.5);
}

function drawTerrace(model: Model): void {
  const water = material('#3fd8f4', { gloss: 0.7, glow: '#3fe0ff', strength: 1.5 });
  prism(model, scaledPlan(PLAN, 1.06), 0, 0.6, PAVING);
  prism(model, scaledPlan(PLAN, 1.08), 0.2, 0.3, gas('#ff3cc8', 2));
  // The water's top is at 0.75, above the paving at 0.6; any lower than that and the paving would
  // cover it.
  model.box([17, 0.2, 8], water, { y: 0.55, z: 6 });
  for (const x of [-6, -2, 2, 6])
    lounger(model, { x, y: 0.6, z: -0.6, turn: Math.PI, scale: 1.8 }, '#ff7ad8');
  model.box([16, 5, 7], NIGHT_WALL, { y: 0.6, z: -8 });
  model.box([15, 3.6, 0.2], gas('#ffb04a', 1.5), { y: 1.2, z: -4.5 });
  model.box([0.2, 3.6, 6], gas('#ffb04a', 1.5), { x: 8, y: 1.2, z: -8 });
  model.box([18, 0.5, 9], NIGHT_WALL, { y: 5.6, z: -8 });
  // neonEdge centres its tubes on the origin and takes no z, so the placement moves them to the
  // roof of the pavilion.
  model.at({ z: -8 }, () => neonEdge(model, [18, 9], 5.8, '#3fe8ff', 0.4));
  for (const [x, z] of [
    [-11, 3],
    [11.5, 0],
    [-9, 11],
  ] as const)
    palmTree(model, { x, y: 0.6, z, scale: 1.1 });
  parasol(model, '#ff3cc8', { x: 11, y: 0.6, z: 9, scale: 1.7 });
  model.light(14, { y: 3, z: 7 }, '#6fe8ff', 1.4);
  model.light(14, { x: 6, y: 5, z: 0 }, '#ffb0a0', 1.4);
}
