/*
 * Builds a hotel of four stacked storeys, each smaller than the one below, with a bar on top and
 * pools, loungers and palms in front. Every storey is drawn by the same helper, which uses the
 * level to decide on the door, balconies, bush and light. FLOOR sets the storey height everywhere,
 * so the stack and the bar stay aligned when it changes.
 */
import { flowerBed, pool } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { parasol, paving } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { balcony, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { lounger, stringLights } from '../../kit/yard.ts';

const WALL = material('#fff6e6');
const TURQUOISE = material('#35b5b0', { glow: '#3fd0c8', strength: 0.15 });
const SAND = material('#f0d9a4', { pattern: 'rough' });
const THATCH = material('#d9a95a', { pattern: 'plank', size: 0.25 });
const FLOOR = 3;
const SUN = ['#ff7a5c', '#ffd04a', '#35b5b0'];

/** White terraces with balconies that step down to a pool. */
export default function resort(model: Model): void {
  paving(model, [15.6, 15.6], SAND);
  for (let level = 0; level < 4; level++) {
    const depth = 9 - level * 1.6;
    const width = 13.2 - level * 1.9;
    // Adding half the size keeps the left and back edges of every storey at -6.7, so the terraces
    // open only to the right and the front.
    model.at({ x: -6.7 + width / 2, y: 0.16 + level * FLOOR, z: -6.7 + depth / 2 }, () =>
      drawFloor(model, [width, depth], level),
    );
  }
  // The 4 is the number of storeys in the loop above; both must change together or the bar floats
  // or sinks.
  drawHut(model, { x: -5.7, y: 0.16 + 4 * FLOOR, z: -5.6, scale: 0.8 });
  pool(model, [6.6, 3.2], { x: -2, y: 0.16, z: 5 });
  pool(model, [2, 1.8], { x: 3.4, y: 0.16, z: 4.2 });
  for (const [index, x] of [-5, -3.4, -0.4, 1.2].entries())
    lounger(model, { x, y: 0.16, z: 2.6, turn: Math.PI }, cycle(SUN, index));
  parasol(model, '#ff7a5c', { x: 5.6, y: 0.16, z: 6.3 });
  parasol(model, '#ffd04a', { x: -1.9, y: 0.16, z: 2.5, scale: 0.85 });
  for (const [x, z, scale] of [
    [6.3, 2.5, 0.95],
    [-6.8, 6.8, 0.85],
    [3.3, 6.9, 0.7],
  ] as const)
    palmTree(model, { x, z, scale });
  bush(model, { x: 6.9, z: 4.6, scale: 0.6 });
  flowerBed(model, [0.9, 3.6], { x: 7, y: 0.1, z: -4.2 }, 18);
  stringLights(model, [-6.6, 3.6, 7], [3.3, 3.6, 7], 0.8);
}

function drawFloor(model: Model, size: readonly [number, number], level: number): void {
  const [width, depth] = size;
  model.box([width, FLOOR, depth], WALL);
  onWalls(model, size, (length, side) => {
    // Rooms are about 2.8 wide, with at least two on short walls. The front of the ground floor is
    // 13.2 long and gets 5.
    const rooms = Math.max(2, Math.round(length / 2.8));
    for (let room = 0; room < rooms; room++) {
      const x = ((room + 0.5) / rooms - 0.5) * length;
      // With five rooms, number 2 is the middle one at x 0, so the entrance is centred; another
      // room count would shift it.
      if (level === 0 && side === 0 && room === 2) {
        door(model, [1.8, 2.4], TURQUOISE, { x });
        wallLamp(model, { x: x + 1.4, y: 1.8 });
      } else
        wallWindow(model, [1.6, 2], { x, y: 0.35 }, { lit: 0.85, bars: 1, frame: WHITE, frameWidth: 0.1 });
      if (level) balcony(model, 2.3, { x, y: 0.2 }, { panel: TURQUOISE, depth: 0.9 });
    }
  });
  flatRoof(model, [width + 0.3, depth + 0.3], FLOOR - 0.1, WHITE, { height: 0.5, floor: WOOD });
  // The storey above is 1.9 narrower and 1.6 shallower, so this corner is open terrace. The top
  // storey has no bush and carries the bar instead.
  if (level < 3) bush(model, { x: width / 2 - 0.8, y: FLOOR, z: depth / 2 - 0.6, scale: 0.45 }, '#e0528a');
  if (level % 2 === 0) model.light(6, { x: width / 4, y: 1.8, z: depth / 2 + 1.4 }, '#ffb95e', 1);
}

/** The bar on the roof. */
function drawHut(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([4.4, 1, 2.4], WOOD, { x: 0.6, z: 0.2 });
    // The posts stand around the bar's centre at 0.6 and 0.2. They are 2.6 high and so end inside
    // the thatch, which starts at 2.4.
    for (const x of [-1.4, 2.6]) for (const z of [-0.9, 1.3]) model.cylinder(0.12, 2.6, WOOD, { x, z }, 6);
    model.cylinder([3.7, 0.1], 2.6, THATCH, { x: 0.6, y: 2.4, z: 0.2 }, 18);
    model.cylinder([3.8, 3.5], 0.3, shaded(THATCH, 0.8), { x: 0.6, y: 2.2, z: 0.2 }, 18);
    model.light(5, { x: 0.6, y: 1.8, z: 1.8 }, '#ffb04e', 1.2);
  });
}
