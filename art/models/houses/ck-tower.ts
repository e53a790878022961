/*
 * Stacks a stone hall, a brick shaft, a clock room and a copper roof. Control follows the height:
 * drawShaft starts at 5 and returns the upper edge of its cornice, drawClockRoom builds on that
 * value, and drawRoof works in a frame placed on top of the clock room. Details that repeat around
 * the building are drawn through onWalls, in coordinates local to a wall, where z points outwards.
 * The tower is shifted back by 0.3 on both axes, and the street furniture is not.
 */
import { piers } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { DARK, GOLD, material, STONE, shaded, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { bench, flag, paving, streetLamp } from '../../kit/street.ts';
import { cornice, dentils, door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';

const BRICK = material('#b85f48', { pattern: 'brick', size: 0.36 });
const COPPER = material('#4fb59a', { pattern: 'seam', size: 0.7 });
const FLOOR = 2.4;
const FLOORS = 12;
const WIDTH = 8.8;

/** Red brick with a clock on each side, under a steep copper roof. */
export default function zezoTower(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.3, y: 0.16, z: -0.3 }, () => {
    drawHall(model);
    // The 5 leaves room for the cornice that starts on the hall at 4.4. Raising the hall means
    // raising this number too.
    const top = drawShaft(model, 5);
    drawClockRoom(model, top);
  });
  for (const [x, z] of [
    [-6.8, 6.9],
    [6.9, -6.8],
    [6.9, 6.9],
  ] as const)
    planter(model, { x, z, scale: 0.9 });
  for (const x of [-3.6, 3.4]) streetLamp(model, { x, z: 7.2 });
  bench(model, { x: 6.9, y: 0.16, z: 2, turn: Math.PI / 2 });
}

function drawHall(model: Model): void {
  const width = 12;
  model.box([width, 4.4, width], STONE);
  onWalls(model, [width, width], (_, side) => {
    for (const x of [-4.4, -2.2, 2.2, 4.4])
      wallWindow(model, [1.4, 2.6], { x, y: 0.7 }, { frame: DARK, lit: 1, bars: 2 });
    // Walls 2 and 3 get windows only; door, lamps and flag belong to walls 0 and 1. The window
    // positions skip the middle on all walls, which keeps it free for the door.
    if (side > 1) return;
    door(model, [2, 3], GOLD, {}, GOLD);
    for (const x of [-1.5, 1.5]) wallLamp(model, { x, y: 2.4 });
    flag(model, 4, '#d8402f', { x: side ? 4 : -4, y: 4.4, z: -0.6 });
  });
  cornice(model, [width, width], 4.4, WHITE, 0.8);
}

/** Returns the height of the upper edge. */
function drawShaft(model: Model, y: number): number {
  const height = FLOORS * FLOOR;
  model.box([WIDTH, height, WIDTH], BRICK, { y });
  onWalls(model, [WIDTH, WIDTH], (length) => {
    const style = { pier: BRICK, panel: shaded(BRICK, 0.7), lit: 0.6, rise: 0.2, every: 6 };
    piers(model, length, { columns: 6, rows: FLOORS, floor: FLOOR, y }, style);
    // White bands at floors 4 and 8, here at heights 14.6 and 24.2. The extra 0.8 of length
    // carries them past the corners, so the bands of neighbouring walls meet.
    for (const floor of [4, 8]) model.box([length + 0.8, 0.35, 0.8], WHITE, { y: y + floor * FLOOR, z: 0.2 });
  });
  dentils(model, [WIDTH + 0.6, WIDTH + 0.6], y + height - 0.2, WHITE, 0.8);
  return cornice(model, [WIDTH, WIDTH], y + height, WHITE);
}

function drawClockRoom(model: Model, y: number): void {
  const width = 7.4;
  const face = material('#fff4d8', { glow: '#ffd98a', strength: 1.9 });
  model.box([width, 5, width], BRICK, { y });
  for (const x of [-4.3, 4.3]) {
    for (const z of [-4.3, 4.3]) model.cylinder([0.7, 0.02], 2.8, COPPER, { x, y, z }, 4);
  }
  onWalls(model, [width, width], (length) => {
    for (const x of [-length / 2, length / 2]) model.box([0.8, 5, 0.5], WHITE, { x, y });
    // The tilt lays the cylinders on their side, so they become discs facing out from the wall.
    // The face is 0.06 thicker than the gold disc and 0.25 smaller in radius, which leaves a gold
    // rim around it.
    model.at({ y: y + 2.5, z: 0.1, tilt: Math.PI / 2 }, () => {
      model.cylinder(2.1, 0.3, GOLD, {}, 32);
      model.cylinder(1.85, 0.36, face, {}, 32);
    });
    // The face ends at 0.1 + 0.36 = 0.46, so marks and hands at 0.5 lie just in front of it. A
    // smaller z would sink them into the disc.
    model.at({ y: y + 2.5, z: 0.5 }, () => {
      for (let hour = 0; hour < 12; hour++) {
        const angle = (hour / 12) * 2 * Math.PI;
        // A box is placed by its lower edge, so subtracting half of 0.18 centres the mark on the
        // circle.
        model.box([0.18, 0.18, 0.06], DARK, { x: 1.5 * Math.cos(angle), y: 1.5 * Math.sin(angle) - 0.09 });
      }
      // The short, thick hand points to the upper left and the long, thin one to the upper right,
      // which reads as a few minutes past ten.
      model.bar([0, 0, 0.03], [-0.75, 0.5, 0.03], 0.11, DARK, 4);
      model.bar([0, 0, 0.03], [0.75, 1.1, 0.03], 0.09, DARK, 4);
    });
  });
  model.at({ y: y + 5 }, () => drawRoof(model, width));
}

function drawRoof(model: Model, width: number): void {
  model.box([width + 1, 0.5, width + 1], WHITE);
  model.at({ y: 0.5, turn: Math.PI / 4 }, () => {
    // A cylinder with 4 sides is sized by its corners, so half the side is multiplied by the
    // square root of 2. For width 7.4 that is 4 × 1.414, about 5.66, and the 45 degree turn lines
    // the flat sides up with the walls.
    const half = ((width + 0.6) / 2) * Math.SQRT2;
    model.cylinder([half, half * 0.72], 2, COPPER, {}, 4);
    model.cylinder([half * 0.72, 0.3], 8, COPPER, { y: 2 }, 4);
  });
  onWalls(model, [width * 0.8, width * 0.8], () => {
    // The walls are taken at 0.8 of the width, 2.96 from the middle, close to where the steep part
    // of the roof begins. The box reaches forward to z = -0.1, and the window sits on that face.
    model.box([1.3, 1.6, 1], COPPER, { y: 2, z: -0.6 });
    wallWindow(model, [0.8, 1], { y: 2.2, z: -0.1 }, { lit: 1, frame: GOLD });
  });
  model.cylinder([0.3, 0.05], 3.4, GOLD, { y: 10.2 }, 8);
  model.ball(0.5, material('#f2c14a', { gloss: 0.8, glow: '#ffcf5a', strength: 1.4 }), { y: 11 }, 2);
}
