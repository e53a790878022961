/*
 * Draws a steelworks yard: a hall with chimneys, a blast furnace, a channel with moulds, a ladle
 * on a gantry and stacked beams. The hall, furnace and ladle are built around local origins, while
 * the channel uses yard coordinates directly. Moving the furnace therefore also means adjusting
 * the channel, which begins under its base. Glowing materials only colour the surfaces; the light
 * that falls on their surroundings comes from separate `model.light` calls beside them.
 */
import { CONCRETE, DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';
import { profileRoof } from '../../kit/timber.ts';
import { tube } from '../../kit/tube.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';

const RUST = material('#9a4a34', { pattern: 'siding', size: 0.6 });
const IRON = material('#5a5560', { gloss: 0.3 });
/**
 * The brighter of the two glows, used for liquid surfaces and the openings in the hearth. `EMBER`
 * is dimmer and marks flames, windows and cooling metal.
 */
const MELT = material('#ffb03a', { glow: '#ff8a1e', strength: 3 });
const EMBER = material('#ff6a2a', { glow: '#ff5a18', strength: 1.8 });
const ZINC = material('#77838c', { pattern: 'seam', size: 0.8 });
const YELLOW = material('#f2b632');

/** A black blast furnace. Its molten iron flows into the yard. */
export default function steelWorks(model: Model): void {
  paving(model, [15.6, 15.6], material('#8c8680', { pattern: 'rough' }));
  model.at({ x: 2.6, y: 0.16, z: -2.6 }, () => drawHall(model));
  drawFurnace(model, { x: -4.6, y: 0.16, z: -3.2 });
  drawIron(model);
  drawLadle(model, { x: 4, y: 0.16, z: 5 });
  for (const [index, z] of [4.6, 5.6, 6.6].entries())
    for (let beam = 0; beam < 3 - (index % 2); beam++)
      model.box([3.4, 0.4, 0.6], beam ? STEEL : EMBER, { x: -5.4, y: 0.2 + (2 - beam) * 0.42, z });
}

function drawHall(model: Model): void {
  const [width, depth, height] = [8.6, 8.8, 6];
  model.box([width, height, depth], RUST);
  onWalls(model, [width, depth], (length, side) => {
    for (let bay = 0; bay < 4; bay++) {
      // Gives the middle of each quarter of the wall. On a length of 8.6 the bays lie at -3.225,
      // -1.075, 1.075 and 3.225.
      const x = ((bay + 0.5) / 4 - 0.5) * length;
      // The two middle bays of the front make room for the gate, which spans -2.05 to 2.05.
      if (side === 0 && (bay === 1 || bay === 2)) continue;
      wallWindow(model, [1.4, 2.6], { x, y: 2.2 }, { lit: 1, bars: 2, frame: DARK, strength: 1.2 });
    }
    if (side !== 0) return;
    model.box([4.1, 4.7, 0.1], DARK);
    // Smaller than the dark panel but slightly further out, so that panel stays visible as a
    // frame, 0.25 wide at the sides and 0.4 at the top.
    model.box([3.6, 4.3, 0.14], EMBER, { z: 0.02 });
    model.light(9, { y: 2.2, z: 3 }, '#ff7a30', 2);
  });
  // Cross-section of the roof, with the first number running across the hall's depth and the
  // second upwards from the wall top. The step between 1.9 and 3 forms a raised ridge with upright
  // sides. The eaves at 4.8 reach 0.4 beyond the half depth of 4.4.
  const profile = [
    [4.8, 0],
    [1.5, 1.9],
    [1.5, 3],
    [-1.5, 3],
    [-1.5, 1.9],
    [-4.8, 0],
  ] as const;
  const roof = { length: width, tiles: ZINC, trim: DARK, wall: RUST, over: 0.4, thick: 0.25 };
  profileRoof(model, { ...roof, profile }, { y: height });
  // The panes sit on the upright sides of the raised ridge, 0.12 outside its 1.5, and span 2.2 to
  // 2.9 within the step from 1.9 to 3. A change to the profile must be repeated here.
  for (const side of [-1, 1])
    for (let pane = 0; pane < 5; pane++)
      model.box([1.2, 0.7, 0.1], EMBER, { x: -3 + pane * 1.5, y: height + 2.2, z: side * 1.62 });
  drawStack(model, 12.6, { x: 2.6, y: 6, z: -3 });
  drawStack(model, 10.6, { x: 0.2, y: 6, z: -3.2 });
}

function drawStack(model: Model, height: number, place: Placement): void {
  model.at(place, () => {
    // The shaft is 4 shorter than `height`: 12.6 gives 8.6, counted from the placement's own y of
    // 6. The ember disc lies on its upper end and the band starts 1.4 below it, so both follow the
    // height.
    model.cylinder([0.75, 0.55], height - 4, IRON, {}, 18);
    model.cylinder(0.7, 0.5, YELLOW, { y: height - 5.4 }, 18);
    model.cylinder(0.5, 0.1, EMBER, { y: height - 4 }, 14);
  });
}

function drawFurnace(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(3.3, 0.9, CONCRETE, {}, 28);
    // Pairs of radius and height, spun round the axis. The outline starts on top of the 0.9 base,
    // widens to 2.9, narrows to 1.6 and flares into a rim. It then turns inwards and down almost
    // to the axis, which closes the top as a bowl.
    model.revolve(
      [
        [2, 0.9],
        [2, 2.6],
        [2.9, 4.6],
        [2.8, 6],
        [1.6, 11.6],
        [1.6, 13],
        [2.1, 13.6],
        [1.7, 13.6],
        [0.01, 12.6],
      ],
      IRON,
      {},
      32,
    );
    // A ring stands upright until the quarter tilt lays it flat. The radii follow the shell at
    // each height: at y 9 the shell is about 2.16 wide, so 2.3 lets the ring hug it. They need
    // updating when the outline changes.
    for (const [y, radius] of [
      [2.7, 2.25],
      [6.2, 2.85],
      [9, 2.3],
    ] as const)
      model.at({ y, tilt: Math.PI / 2 }, () => model.ring(radius, 0.22, y < 3 ? EMBER : shaded(IRON, 1.5)));
    model.cylinder(1.55, 0.2, MELT, { y: 12.9 }, 24);
    for (const [x, z, height] of [
      [0, 0, 2.1],
      [0.6, 0.4, 1.4],
      [-0.6, 0.2, 1.5],
      [0, -0.7, 1.3],
    ] as const)
      model.cylinder([0.6, 0.03], height, EMBER, { x, y: 13, z }, 9);
    // Eight openings, 45 degrees apart. Each reaches out to 2.1, just past the hearth's radius of
    // 2, and stays within its straight part between 0.9 and 2.6.
    for (let hole = 0; hole < 8; hole++)
      model.at({ turn: (hole / 8) * 2 * Math.PI }, () => model.box([0.6, 1, 0.3], MELT, { y: 1.2, z: 1.95 }));
    model.light(9, { y: 3, z: 4 }, '#ff7a30', 1.9);
    model.light(8, { y: 14, z: 1 }, '#ff7a30', 1.2);
    for (const z of [-0.5, 0.5]) model.bar([-2.9, 0, 3 + z], [-0.8, 13.6, z], 0.15, YELLOW, 5);
    for (let rung = 1; rung < 12; rung++) {
      // Share of the way up the ladder. The rungs follow the line between the rails, so rung 6
      // lies at x -1.85, y 6.8, z 1.5. Counting from 1 to 11 leaves both ends free. The three
      // formulas repeat the end points of the bars above.
      const part = rung / 12;
      model.box([0.12, 0.12, 1], YELLOW, { x: -2.9 + 2.1 * part, y: 13.6 * part, z: 3 - 3 * part });
    }
    // The pipe leaves the furnace top, bends over and drops into the hall's roof. Its end lies at
    // x -0.2, z -3.8 in the yard, inside the hall's footprint, so the open end is hidden.
    tube(
      model,
      [
        [0.8, 13, -0.6],
        [1.8, 15, -0.8],
        [3.6, 14.6, -0.8],
        [4.2, 10, -0.8],
        [4.4, 6, -0.6],
      ],
      0.55,
      shaded(IRON, 1.35),
    );
  });
}

/** The channel from the furnace to the moulds. */
function drawIron(model: Model): void {
  model.box([1.5, 0.5, 4.6], CONCRETE, { x: -3.4, y: 0.16, z: 1.8 });
  // The concrete is a solid block that ends at 0.66, so the melt must reach higher to be seen. It
  // ends at 0.72 and is narrower, which leaves a rim on both sides.
  model.box([0.8, 0.1, 4.6], MELT, { x: -3.4, y: 0.62, z: 1.9 });
  model.box([5, 0.5, 1.5], CONCRETE, { x: -1.2, y: 0.16, z: 3.6 });
  model.box([4.8, 0.1, 0.8], MELT, { x: -1.2, y: 0.62, z: 3.6 });
  for (let mould = 0; mould < 3; mould++) {
    model.box([1.2, 0.5, 2], CONCRETE, { x: -2.4 + mould * 1.5, y: 0.16, z: 5.5 });
    model.box([0.8, 0.1, 1.7], mould ? MELT : EMBER, { x: -2.4 + mould * 1.5, y: 0.62, z: 5.4 });
  }
  model.light(8, { x: -1, y: 2, z: 5 }, '#ff8436', 1.9);
}

function drawLadle(model: Model, place: Placement): void {
  model.at(place, () => {
    for (const x of [-2.1, 2.1]) {
      model.box([0.4, 5, 0.4], YELLOW, { x });
      model.box([0.9, 0.3, 2], DARK, { x });
    }
    model.box([4.9, 0.5, 0.6], YELLOW, { y: 5 });
    // The hangers lean inwards, from 1.1 at the ladle's rim to 0.44 at the crossbeam. Their ends
    // match the ladle's top at 3.2 and the beam at 5.
    for (const x of [-1.1, 1.1]) model.bar([x, 3.1, 0], [x * 0.4, 5, 0], 0.09, DARK);
    model.cylinder([0.95, 1.3], 1.9, IRON, { y: 1.3 }, 22);
    model.cylinder(1.15, 0.1, MELT, { y: 3.15 }, 22);
    model.light(6, { y: 3.8, z: 1.2 }, '#ff8a3a', 1.3);
  });
}
