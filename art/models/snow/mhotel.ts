/*
 * Builds a hotel from nested groups: a main wing, two round turrets and a taller tower that pushes
 * out of the wing's front, with a court before them. One wing routine draws both the main block
 * and the tower, so a change to its windows, cornice, roof or dormers shows in both. Sizes are
 * written before SCALE, which the outer group applies to the whole scene.
 */
import { fountain, planter } from '../../kit/garden.ts';
import { CREAM, GOLD, material, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { dormer, hipRoof } from '../../kit/roofs.ts';
import { snowyPine, TRODDEN, underSnow } from '../../kit/snow.ts';
import { column, flag, streetLamp } from '../../kit/street.ts';
import { cornice, door, onWalls, steps, wallLamp, wallWindow, windowRows } from '../../kit/walls.ts';
import { SCALE, terraceRail } from './alpine.ts';

const WALL = material('#f0d9b0');
const SLATE = material('#3f7f8f', { pattern: 'tile', size: 0.7 });
/**
 * Heights add up from GROUND: four floors give 4 + 4 * 3.1 = 16.4 for the main wing, six give 22.6
 * for the tower and five give 19.5 for the turrets.
 */
const FLOOR = 3.1;
const GROUND = 4;
const MAIN = [37, 15] as const;
const TOWER = [11, 9] as const;

/** A grand hotel with round corner towers. */
export default function mountainHotel(model: Model): void {
  underSnow(model, () =>
    model.at({ scale: SCALE }, () => {
      model.box([45.6, 0.2, 45.6], TRODDEN);
      model.at({ z: -10 }, () => {
        drawWing(model, MAIN, 4, {});
        // The turret roofs reach 18 + 3.5 + 0.9 = 22.4 sideways, just inside the trodden ground,
        // which ends at 22.8.
        for (const x of [-18, 18]) drawTurret(model, 3.5, 5, { x, z: 6.6 });
        model.at({ z: 6 }, () => drawTower(model));
      });
      drawCourt(model);
      for (const [x, z, scale] of [
        [-21, -20.8, 1.3],
        [21, -21, 1.2],
        [-20, 8, 1],
        [20.4, 8, 1.1],
      ] as const)
        snowyPine(model, { x, z, scale });
    }),
  );
}

function drawWing(model: Model, size: FlatPoint, floors: number, place: Placement): void {
  const height = GROUND + floors * FLOOR;
  model.at(place, () => {
    model.box([size[0] + 0.3, GROUND, size[1] + 0.3], STONE);
    model.box([size[0], height, size[1]], WALL);
    onWalls(model, size, (length, side) => {
      // Walls after the first two get no windows and no ledge.
      if (side > 1) return;
      // A wall 37 long gets round(13.7) = 14 columns. The ground-floor windows reuse the count and
      // spread evenly about the middle, so bay 0 sits at (0.5 / 14 - 0.5) * 37 = -17.2.
      const columns = Math.round(length / 2.7);
      const rows = { columns, rows: floors, floor: FLOOR, y: GROUND };
      windowRows(model, length, rows, [1.3, 1.8], (column, row) => ({
        frame: CREAM,
        bars: 2,
        lit: 0.86,
        shutters: row ? undefined : shaded(SLATE, 1.1),
        flowers: row === 1 && column % 2 === 0,
      }));
      for (let bay = 0; bay < columns; bay++)
        wallWindow(
          model,
          [1.6, 2.4],
          { x: ((bay + 0.5) / columns - 0.5) * length, y: 0.9, z: 0.18 },
          { frame: CREAM, bars: 2, lit: 1 },
        );
      model.box([length + 0.6, 0.3, 0.5], CREAM, { y: GROUND, z: 0.1 });
    });
    // The cornice returns the height where the roof starts, and the dormers are placed from it
    // too.
    const roof = cornice(model, size, height, CREAM);
    hipRoof(model, size, 6.4, SLATE, { y: roof }, { over: 0.7, trim: CREAM, steep: 0.6 });
    // About one dormer per 5 of width, spread over the width less 6 to keep off the roof's ends:
    // the main wing gets 7, the tower 2 at x = -1.25 and 1.25.
    const dormers = Math.round(size[0] / 5);
    for (let index = 0; index < dormers; index++)
      dormer(
        model,
        [2.1, 2.3],
        SLATE,
        WALL,
        { x: ((index + 0.5) / dormers - 0.5) * (size[0] - 6), y: roof + 0.9, z: size[1] / 2 - 0.6 },
        { lit: 1 },
      );
  });
}

function drawTurret(model: Model, radius: number, floors: number, place: Placement): void {
  const height = GROUND + floors * FLOOR;
  model.at(place, () => {
    model.cylinder(radius + 0.2, GROUND, STONE, {}, 28);
    model.cylinder(radius, height, WALL, {}, 28);
    // Floor 0 is the stone base with windows at y = 1, so there is one level more than floors.
    // Upper levels count from GROUND, which puts floor 1 at 4.6.
    for (let floor = 0; floor <= floors; floor++)
      for (const turn of [-0.5, 0.25, 1, 1.75])
        model.at({ turn, y: floor ? GROUND + (floor - 1) * FLOOR + 0.6 : 1 }, () =>
          wallWindow(model, [1.2, 1.8], { z: radius - 0.02 }, { frame: CREAM, bars: 2, lit: 0.9 }),
        );
    model.cylinder([radius + 0.2, radius + 0.8], 0.7, CREAM, { y: height }, 28);
    model.cylinder([radius + 0.9, 0.1], 7.4, SLATE, { y: height + 0.7 }, 28);
    model.ball(0.4, GOLD, { y: height + 8.2 }, 1);
  });
}

/** The higher middle part of the front, with the entrance. */
function drawTower(model: Model): void {
  drawWing(model, TOWER, 6, { z: 1.4 });
  // The tower's front wall, 4.5 + 1.4 = 5.9. The 1.4 must match the shift given to drawWing.
  const front = TOWER[1] / 2 + 1.4;
  model.at({ z: front }, () => {
    for (const x of [-3.6, -1.7, 1.7, 3.6]) column(model, [0.34, 3.7], CREAM, { x, z: 2.4 });
    model.box([9.4, 0.6, 3.4], CREAM, { y: 3.7, z: 1.6 });
    model.box([8.8, 0.7, 0.2], GOLD, { y: 4.3, z: 3.1 });
    door(model, [3, 2.9], material('#8a2f2a'), { y: 0.3, z: 0.2 }, GOLD);
    for (const x of [-2.6, 2.6]) wallLamp(model, { x, y: 2.2, z: 0.2 });
    model.light(10, { y: 3, z: 5 }, '#ffb85a', 1.5);
    steps(model, [8, 1.4], 3, { z: 3.6 });
  });
  // The 6 repeats the floor count given to drawWing, so both must change together to keep the
  // flags on top.
  for (const [x, color] of [
    [-4.6, '#e8413c'],
    [4.6, '#ffc62e'],
  ] as const)
    flag(model, 5, color, { x, y: GROUND + 6 * FLOOR + 1, z: front - 0.6 });
}

function drawCourt(model: Model): void {
  fountain(model, { z: 14.5 }, 4);
  for (const x of [-15, -8.5, 8.5, 15]) streetLamp(model, { x, z: 11 });
  for (const x of [-14, 14]) terraceRail(model, 16, { x, z: 21.6 }, CREAM);
  for (const [x, z] of [
    [-6.6, 20.6],
    [6.6, 20.6],
    [-6, 8],
    [6, 8],
  ] as const)
    planter(model, { x, z, scale: 1.3 });
  snowyPine(model, { x: -14.5, z: 16.6, scale: 0.7 });
  snowyPine(model, { x: 14.5, z: 16.6, scale: 0.7 });
}
