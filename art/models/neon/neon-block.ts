/*
 * Stacks square blocks or tapering, twisting towers into one of several looks, chosen by the
 * view's part number. The default function walks through the look's parts from the ground up and
 * carries a running height y, which each drawing function takes as its base. Once the last part is
 * placed, drawTop puts a screen, mast, garden or ring at the height reached. The look's colour
 * runs through it all: edges, some of the windows, top and ground lights.
 */
import type { View } from '../../catalogue.ts';
import { curtainWall } from '../../kit/facades.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, material } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { airConditioner, mast, stairHead } from '../../kit/rooftop.ts';
import { glazing, needle, prism, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { onWalls } from '../../kit/walls.ts';
import { CITY_LIGHT, gas, NIGHT_WALL, neonEdge } from './night.ts';

/** Width and number of floors of each part, from the ground up. */
type Parts = readonly FlatPoint[];

interface Look {
  readonly color: string;
  readonly parts: Parts;
  /**
   * drawTop tests for the first, second and fourth of these and treats what is left as the garden,
   * so a new value needs its own branch there.
   */
  readonly top: 'screen' | 'mast' | 'garden' | 'halo';
  /** Round towers have a polygon as their ground plan. `twist` rotates the top against the bottom. */
  readonly round?: readonly [sides: number, twist: number];
}

const FLOOR = 3.8;
/**
 * The position in this list is what a part number selects, so reordering the entries changes which
 * look an existing number gives.
 */
const LOOKS: readonly Look[] = [
  {
    color: '#2fe8ff',
    parts: [
      [27, 3],
      [22, 17],
    ],
    top: 'mast',
  },
  {
    color: '#ff3cc8',
    parts: [
      [26, 5],
      [20, 9],
      [14, 6],
    ],
    top: 'screen',
  },
  {
    color: '#a86bff',
    parts: [
      [25, 2],
      [20, 21],
    ],
    top: 'halo',
    round: [24, 0],
  },
  { color: '#ffb04a', parts: [[27, 12]], top: 'garden' },
  {
    color: '#4f8bff',
    parts: [
      [26, 2],
      [19, 24],
    ],
    top: 'mast',
    round: [4, 1.1],
  },
  {
    color: '#ff5f7a',
    parts: [
      [27, 8],
      [18, 4],
    ],
    top: 'screen',
  },
  { color: '#38f0b0', parts: [[28, 4]], top: 'garden' },
  {
    color: '#ff3cc8',
    parts: [
      [28, 3],
      [20, 2],
    ],
    top: 'halo',
  },
];

/** Mostly warm colours. */
function windowsOf(color: string) {
  // The last entry is the look's own colour, which ties some of the windows to its neon edges.
  return ['#c8782c', '#d89a54', '#b8622c', '#8a6ad8', color];
}

/** Buildings around the map. They are darker than the towers on it, so that these stand out. */
export default function neonBlock(model: Model, { part }: View): void {
  const look = cycle(LOOKS, Number(part));
  model.lot = 15.4;
  model.box([31, 0.3, 31], material('#292b48', { pattern: 'slab', size: 2 }));
  let y = 0.3;
  for (const [index, [width, floors]] of look.parts.entries()) {
    // The lowest part stays a square block even in a round look; only the parts above it twist.
    if (look.round && index) drawTwisted(model, look, width, floors, y);
    else drawBlock(model, look, width, floors, y);
    // The extra 0.8 is the lid that drawBlock puts on its block. In the first look, 3 floors lift
    // y from 0.3 to 0.3 + 11.4 + 0.8 = 12.5, where the next part starts.
    y += floors * FLOOR + 0.8;
  }
  drawTop(model, look, look.parts.at(-1)?.[0] ?? 20, y);
  for (const [x, z] of [
    [0, 15],
    [15, 0],
  ] as const)
    model.light(12, { x, y: 3, z }, look.color, 1.1);
}

function drawBlock(model: Model, { color }: Look, width: number, floors: number, y: number): void {
  const height = floors * FLOOR;
  model.box([width, height, width], BLACK, { y });
  onWalls(model, [width, width], (length, side) => {
    if (side > 1) return;
    // Columns are rounded to whole panes about 1.9 wide: a wall of 27 gets 14, one of 22 gets 12.
    const panes = { columns: Math.round(length / 1.9), rows: floors, floor: FLOOR, y };
    const style = {
      tint: '#2a4f7f',
      frame: DARK,
      lit: 0.24,
      light: windowsOf(color),
      every: 2,
      bar: 0.3,
      band: 0.5,
    };
    curtainWall(model, length, panes, style);
  });
  model.box([width + 0.6, 0.8, width + 0.6], NIGHT_WALL, { y: y + height });
  neonEdge(model, [width + 0.8, width + 0.8], y + height + 0.3, color, 0.36);
}

function drawTwisted(model: Model, { color, round }: Look, width: number, floors: number, y: number): void {
  const [sides, twist] = round ?? [4, 0];
  const plan = roundPlan([width / 2, width / 2], sides);
  // Gives the outline at a floor level, from 0 at the bottom to floors at the top. The scale falls
  // evenly from 1 to 0.88 while the twist is added in equal steps: 1.1 over 24 floors is about
  // 0.046 per floor. Each floor's glass uses the outline of the next level as its upper edge, so
  // neighbouring floors meet without a step.
  const planAt = (floor: number) =>
    scaledPlan(plan, 1 - 0.12 * (floor / floors), Math.PI / 4 + (twist * floor) / floors);
  for (let floor = 0; floor < floors; floor++) {
    const style = {
      tint: '#2a4f7f',
      pane: 1.9,
      lit: 0.24,
      light: windowsOf(color),
      upper: planAt(floor + 1),
    };
    glazing(model, planAt(floor), y + floor * FLOOR, FLOOR - 0.6, style);
    // Lights the band above every sixth floor: with 21 floors, those at index 5, 11 and 17.
    const isEdged = floor % 6 === 5;
    prism(
      model,
      planAt(floor + 1),
      y + (floor + 1) * FLOOR - 0.6,
      0.6,
      isEdged ? gas(color, 1.8) : DARK,
      DARK,
    );
  }
}

function drawTop(model: Model, { color, top }: Look, width: number, y: number): void {
  if (top === 'mast') {
    needle(model, 0.9, 20, y);
    airConditioner(model, { x: -4, y, z: 4, scale: 1.5 });
  } else if (top === 'halo') {
    mast(model, 9, { y });
    model.ring(width * 0.36, 0.5, gas(color), { y: y + 2.4, tilt: Math.PI / 2 });
  } else if (top === 'screen') drawScreen(model, width, color, { y });
  else drawGarden(model, width, color, { y });
}

function drawScreen(model: Model, width: number, color: string, place: Placement): void {
  model.at(place, () => {
    model.box([width * 0.8, 8.6, 0.8], BLACK, { z: width * 0.4 });
    for (let row = 0; row < 4; row++)
      for (let column = 0; column < 6; column++) {
        // Centres six columns on the screen. For a width of 20 the centres are about 2.53 apart
        // and the tiles 2.4 wide, which leaves a thin dark line between them.
        const x = ((column + 0.5) / 6 - 0.5) * width * 0.76;
        // Tiles whose row and column add up to a multiple of 3 take a city colour, the rest the
        // look's own. Row 1, column 2 gives index 1 + 4 = 5, the last city colour. Odd columns
        // shine at 1.4, even ones at 0.9.
        const paint = gas(
          (row + column) % 3 ? color : cycle(CITY_LIGHT, row + 2 * column),
          0.9 + 0.5 * (column % 2),
        );
        model.box([width * 0.12, 1.8, 0.3], paint, { x, y: 0.5 + row * 2, z: width * 0.4 + 0.4 });
      }
    stairHead(model, NIGHT_WALL, { scale: 1.4 });
  });
}

function drawGarden(model: Model, width: number, color: string, place: Placement): void {
  model.at(place, () => {
    model.box([width * 0.42, 0.3, width * 0.24], material('#3fc8f0', { glow: '#38c8ff', strength: 1.1 }), {
      z: 3,
    });
    for (let plant = 0; plant < 10; plant++) {
      // Dividing by 9 puts the first and last of the ten plants at both ends of the row, 0.43 of
      // the width from the middle. The same offset serves two rows along adjoining edges.
      const along = (plant / 9 - 0.5) * width * 0.86;
      model.ball(1.1, material('#2f7a48', { pattern: 'leaf' }), { x: along, y: 0.6, z: -width * 0.4 }, 1);
      model.ball(1.1, material('#2f7a48', { pattern: 'leaf' }), { x: -width * 0.4, y: 0.6, z: along }, 1);
    }
    for (const x of [-width * 0.3, width * 0.3]) model.light(10, { x, y: 3, z: 4 }, color, 1.2);
    model.light(9, { y: 3, z: 3 }, '#5fd8ff', 1);
  });
}
