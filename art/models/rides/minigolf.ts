/*
 * Builds a miniature golf course from five lanes and the obstacles on them. Each part is drawn
 * around its own origin and then moved by the placement it receives. Lanes and obstacles are not
 * linked: the windmill, loop and shark sit on their lanes only because their coordinates agree, so
 * a lane and its obstacle have to be moved together.
 */
import { litPaint, rideGround, rider, ticketBooth } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { flag, streetLamp } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';

const FELT = material('#2fa85a', { glow: '#3aff8a', strength: 0.8 });
const KERB = litPaint('#f0673c', 0.6);
const GRASS = material('#74bb48', { pattern: 'lawn', size: 2 });
const PANE = material('#ffe2a0', { glow: '#ffb040', strength: 2.6 });

/** Lanes with a windmill, a loop and a shark. */
export default function miniGolf(model: Model): void {
  model.lot = 20;
  rideGround(model, [46.6, 30.6], GRASS, 6);
  drawLane(model, [5, 22], { x: -13.6, z: 1.6 });
  // A lane's length runs along z until it is turned. This one reaches from x -14 to -2 and
  // overlaps the end of the first lane, so both form an L.
  drawLane(model, [5, 12], { x: -8, z: 10, turn: Math.PI / 2 });
  drawLane(model, [5, 15], { x: 4.4, z: -1.6 });
  drawLane(model, [5, 12], { x: 11, z: 9.4, turn: Math.PI / 2 });
  drawLane(model, [5, 11], { x: 15.4, z: -5.6 });
  drawWindmill(model, { x: -13.6, y: 0.4, z: -3.4 });
  drawShark(model, { x: 15.4, y: 0.4, z: -9.4 });
  drawLoop(model, { x: 4.4, y: 0.8, z: -2 });
  drawGiantBall(model, { x: -4, y: 0.4, z: -7 });
  for (const [index, [x, z, turn]] of (
    [
      [-11, 12.6, 0.4],
      [1.4, 7.4, -0.9],
      [18.6, 4.4, 2.4],
    ] as const
  ).entries())
    drawPlayer(model, index, { x, y: 0.4, z, turn });
  for (const [x, z] of [
    [-3, 9.8],
    [14.4, 9.4],
    [4.4, -7.8],
  ] as const)
    drawHole(model, { x, y: 0.82, z });
  palmTree(model, { x: -20.4, z: -11.6, scale: 1.3 });
  palmTree(model, { x: -2.4, z: -13, scale: 1.1 });
  for (const [x, z] of [
    [-20.6, 8],
    [-2.4, 2],
    [21, 1.6],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1 });
  for (const [x, z] of [
    [-18.4, 13],
    [-7, 2.6],
    [9.6, 3.4],
  ] as const)
    streetLamp(model, { x, z, scale: 1.4 }, 3);
  ticketBooth(model, '#f0673c', { x: 20.6, z: 12.8, scale: 0.85 });
}

function drawLane(model: Model, [width, length]: FlatPoint, place: Placement): void {
  // The placement comes last, so a caller's y would replace the default of 0.4.
  model.at({ y: 0.4, ...place }, () => {
    // The kerb is 1.2 larger than the felt in both directions, which leaves a border of 0.6 on
    // each side.
    model.cushion([width + 1.2, 0.8, length + 1.2], KERB, {}, 0.3);
    model.box([width, 0.12, length], FELT, { y: 0.74 });
  });
}

function drawHole(model: Model, place: Placement): void {
  model.at(place, () => model.cylinder(0.6, 0.06, material('#1d2a20'), { y: 0.06 }, 10));
  flag(model, 5, '#e8402f', { scale: 0.95, ...place });
}

function drawWindmill(model: Model, place: Placement): void {
  const body: FlatPoint[] = [
    [4.5, 0],
    [3.9, 5],
    [3.2, 12],
  ];
  model.at(place, () => {
    model.revolve(body, litPaint('#fff3dc', 0.5), {}, 8);
    model.cylinder([4.6, 4.4], 1, litPaint('#2f86e0', 0.8), {}, 8);
    model.cylinder([4, 0.2], 4.6, litPaint('#e8443a', 1.1), { y: 12 }, 8);
    // Door and window are repeated after a quarter turn, so two sides of the tower have them.
    for (const turn of [0, Math.PI / 2])
      model.at({ turn }, () => {
        model.box([2.4, 2.6, 0.4], material('#33261c'), { y: 0.4, z: 4.1 });
        // The tilt follows the wall, which narrows from 3.9 to 3.2 over 7 units here, a slope of
        // 0.1.
        model.box([1.4, 1.8, 0.4], PANE, { y: 5.4, z: 3.5, tilt: -0.1 });
      });
    // An eighth of a turn points the sails between the two sides with doors.
    model.at({ y: 11.4, turn: Math.PI / 4 }, () => {
      model.cylinder(0.8, 1.8, WHITE, { z: 3.4, tilt: Math.PI / 2 }, 10);
      for (let sail = 0; sail < 4; sail++)
        model.at({ z: 5, roll: 0.5 + (sail * Math.PI) / 2 }, () => {
          model.bar([0, 0, 0], [0, 9.4, 0], 0.24, material('#8a5a34'), 6);
          // With its centre at 1.3 and a width of 2.5, the cloth lies entirely on one side of the
          // arm.
          model.box([2.5, 6.8, 0.16], cycle([litPaint('#ffcb3a', 1.2), litPaint('#e8443a', 1.1)], sail), {
            x: 1.3,
            y: 2.4,
          });
          for (const y of [3.9, 5.8, 7.7]) model.box([2.5, 0.2, 0.24], WHITE, { x: 1.3, y });
        });
      model.ball(1, material('#ffe08a', { glow: '#ffc84a', strength: 3 }), { z: 5.4 });
    });
    model.light(13, { x: 7, y: 8, z: 7 }, '#ffcf8a', 1.3);
  });
}

/** The last hole is in the shark's mouth. */
function drawShark(model: Model, place: Placement): void {
  const skin = litPaint('#4a86b8', 0.9);
  model.at({ scale: 1.15, ...place }, () => {
    model.ball(4.1, skin, { y: 2.2, z: -1.6, scale: [1, 1, 1.25] });
    // The mouth reaches z 3.9 and the skin only about 3.5, so the red shows through the front of
    // the head.
    model.ball(3, material('#5a1424', { glow: '#ff3a4a', strength: 1.1 }), {
      y: 2.3,
      z: 1.5,
      scale: [1.02, 0.86, 0.8],
    });
    for (let tooth = 0; tooth < 11; tooth++) {
      // Dividing by 10 for 11 teeth puts one at each end of the half circle. The added quarter
      // turn aims the tips at the middle of the mouth: the top tooth, at 90°, is rolled by 180°
      // and points down.
      const angle = (tooth / 10) * Math.PI;
      model.at(
        { x: 2.9 * Math.cos(angle), y: 2.1 + 2.7 * Math.sin(angle), z: 3.2, roll: angle + Math.PI / 2 },
        () => model.cylinder([0.5, 0.04], 1.2, WHITE, {}, 5),
      );
    }
    for (const side of [-1, 1]) {
      model.ball(0.85, WHITE, { x: side * 2.3, y: 5, z: 1.2 }, 1);
      model.ball(0.45, material('#16181e'), { x: side * 2.5, y: 5.2, z: 1.85 }, 1);
    }
    // The fin's outline is drawn facing the front, and the quarter turn aligns it with the body.
    model.slab(
      [
        [-1.6, 0],
        [2, 0],
        [-1.4, 4.6],
      ],
      0.7,
      shaded(skin, 0.85),
      { y: 5.6, z: -2.6, turn: Math.PI / 2 },
      0.1,
    );
  });
}

function drawLoop(model: Model, place: Placement): void {
  model.at({ turn: Math.PI / 2, ...place }, () => {
    for (const z of [-1.3, 1.3]) model.ring(3.5, 0.34, KERB, { y: 3.5, z });
    // Twenty plates of 1.25 cover a circle of about 22.6, or 1.13 each, so they overlap without
    // gaps. They lie at the bottom of the ring before the roll spreads them.
    for (let plate = 0; plate < 20; plate++)
      model.at({ y: 3.5, roll: (plate / 20) * 2 * Math.PI }, () =>
        model.box([1.25, 0.2, 2.6], FELT, { y: -3.6 }),
      );
  });
}

function drawGiantBall(model: Model, place: Placement): void {
  const white = litPaint('#fbfaf4', 0.8);
  model.at(place, () => {
    model.cylinder([1.9, 1.2], 2, litPaint('#ffcb3a', 0.8), {}, 12);
    model.ball(3.2, white, { y: 4.6 }, 3);
    for (let dent = 0; dent < 70; dent++) {
      // Spreads the dents evenly: the height falls in equal steps from 0.986 to -0.986, while each
      // dent turns by 2.4 radians, close to the golden angle, so no rows form. The square root
      // gives the circle's radius at that height, which keeps the points on the sphere.
      const up = 1 - (2 * (dent + 0.5)) / 70;
      const [angle, flat] = [dent * 2.4, Math.sqrt(1 - up * up)];
      const at = { x: 3.15 * flat * Math.cos(angle), y: 4.6 + 3.15 * up, z: 3.15 * flat * Math.sin(angle) };
      model.ball(0.3, shaded(white, 0.72), at, 0);
    }
  });
}

function drawPlayer(model: Model, index: number, place: Placement): void {
  model.at(place, () => {
    // The legs end at 2.3, slightly above the start of the figure at 2.1, to close the gap at the
    // waist.
    for (const z of [-0.45, 0.45]) model.cylinder(0.34, 2.3, material('#3a4664'), { z }, 7);
    rider(model, index + 1, { y: 2.1 });
    model.bar([1.2, 3, 0], [2.4, 0.3, 0], 0.14, WHITE, 5);
    model.box([0.4, 0.4, 1], WHITE, { x: 2.5 });
  });
  model.ball(0.36, WHITE, { ...place, x: (place.x ?? 0) + 2.6, y: 1.2 }, 1);
}
