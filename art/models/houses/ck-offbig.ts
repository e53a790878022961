/*
 * Sets two towers of different height on a wide hall and links them with two bridges. drawTower
 * receives its sign as a function, so the towers share their code and differ in floors, place and
 * sign. GLAZING is the common look of the glass, and the hall and bridges spread it and override a
 * few fields. FLOOR ties the bridges to the storeys of the towers.
 */
import { type CurtainStyle, curtainWall } from '../../kit/facades.ts';
import { flowerBed, planter } from '../../kit/garden.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, stairHead, vent } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';

const FLOOR = 2.4;
const BRONZE = material('#b9784a', { gloss: 0.3 });
const GLAZING: CurtainStyle = { tint: '#3f9a94', frame: BRONZE, band: 0.4, bar: 0.2, lit: 0.6 };

/** Two bronze towers with bridges between them, and signs on their roofs. */
export default function businessCenter(model: Model): void {
  paving(model, [15.7, 15.7]);
  drawHall(model);
  drawTower(model, 13, { x: -4, y: 4.2, z: 3 }, drawSun);
  drawTower(model, 9, { x: 4, y: 4.2, z: -4.2 }, drawArrow);
  // The bridges are centred between the towers, at x 0 and z -0.6. The towers are 8 apart in x and
  // 7.2 in z, and atan(7.2 / 8) is about 0.73, so the bridge points at both. Floors must stay
  // below 9, the height of the shorter tower.
  for (const floor of [3, 6]) drawBridge(model, { y: 4.2 + floor * FLOOR, z: -0.6, turn: 0.73 });
  for (const x of [-7, 7]) planter(model, { x, z: 7 });
  flowerBed(model, [3.4, 0.8], { x: -4, y: 0.1, z: 7.1 }, 20);
  flowerBed(model, [3.4, 0.8], { x: 4, y: 0.1, z: 7.1 }, 20);
  for (const x of [-1.6, 1.6]) streetLamp(model, { x, z: 7.2 });
}

function drawHall(model: Model): void {
  const [width, depth, height] = [14.2, 13, 4];
  model.at({ z: -0.8, y: 0.16 }, () => {
    model.box([width, height, depth], DARK);
    onWalls(model, [width, depth], (length) => {
      curtainWall(
        model,
        length,
        { columns: 9, rows: 1, floor: height - 0.2 },
        { ...GLAZING, lit: 1, light: WARM_LIGHT },
      );
      for (const x of [-length / 3, 0, length / 3]) model.light(6, { x, y: 2.2, z: 1.6 }, '#ffb860', 0.9);
    });
    // The canopy starts 0.1 inside the front wall, so it looks attached.
    model.box([4.6, 0.3, 2.2], WHITE, { y: 3, z: depth / 2 + 1 });
    flatRoof(model, [width + 0.5, depth + 0.5], height, WHITE, {
      height: 0.4,
      floor: material('#7fa458', { pattern: 'lawn', size: 0.6 }),
    });
    // These spots are in the two corners of the hall roof that the towers leave free.
    for (const [x, z] of [
      [3, 4],
      [4.6, 2.4],
      [5.4, 4.6],
      [-4.4, -3.4],
    ] as const)
      bush(model, { x, y: height + 0.1, z, scale: 0.7 });
  });
}

function drawTower(model: Model, floors: number, place: Placement, drawSign: (model: Model) => void): void {
  const [width, height] = [5.6, floors * FLOOR];
  model.at(place, () => {
    model.box([width, height, width], DARK);
    onWalls(model, [width, width], (length) => {
      // The column count follows the wall length: 5.6 / 1.3 rounds to 4, so panes stay about 1.3
      // wide.
      curtainWall(model, length, { columns: Math.round(length / 1.3), rows: floors, floor: FLOOR }, GLAZING);
      for (const x of [-length / 2, length / 2]) model.box([0.6, height, 0.5], BRONZE, { x });
    });
    flatRoof(model, [width + 0.5, width + 0.5], height, BRONZE, { height: 0.6 });
    model.at({ y: height + 0.1 }, () => {
      stairHead(model, BRONZE, { x: -1.2, z: -1.4, scale: 0.8 });
      airConditioner(model, { x: 1.4, z: -1.6, scale: 0.9 });
      vent(model, { x: -1.8, z: 1.4 });
    });
    model.at({ y: height + 0.1, x: 0.8, z: 0.8, turn: Math.PI / 4 }, () => {
      for (const x of [-1, 1]) model.box([0.2, 1.6, 0.2], DARK, { x });
      // A sign is drawn around its own centre. The rays of the sun reach 1.7 * 1.45 = 2.47 from
      // it, so a height of 3 keeps them off the roof.
      model.at({ y: 3, scale: 1.45 }, () => drawSign(model));
    });
  });
}

function drawBridge(model: Model, place: Placement): void {
  const [length, height, depth] = [9, 2.1, 2];
  model.at(place, () => {
    model.box([length, height, depth], DARK);
    // The turn has to come first, in its own frame, so that the shift along z follows it. With
    // both in one placement, the two walls would land on the same side. The ends need no glass, as
    // they are inside the towers.
    for (const turn of [0, Math.PI])
      model.at({ turn }, () =>
        model.at({ z: depth / 2 }, () =>
          curtainWall(
            model,
            length,
            { columns: 8, rows: 1, floor: height },
            { ...GLAZING, lit: 1, light: WARM_LIGHT, frame: WHITE },
          ),
        ),
      );
    model.box([length, 0.2, depth + 0.3], WHITE, { y: height });
  });
}

function drawSun(model: Model): void {
  const yellow = material('#ffcf3f', { glow: '#ffc23c', strength: 1.7 });
  // A cylinder stands upright, so the tilt makes its round face look forwards. The shift of -0.15
  // centres its thickness of 0.3.
  model.at({ tilt: Math.PI / 2 }, () => model.cylinder(0.95, 0.3, yellow, { y: -0.15 }, 24));
  for (let ray = 0; ray < 10; ray++) {
    const angle = (ray / 10) * 2 * Math.PI;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    model.bar([x * 1.2, y * 1.2, 0], [x * 1.7, y * 1.7, 0], 0.15, yellow, 5);
  }
}

/** A rising line, as on a chart. */
function drawArrow(model: Model): void {
  const green = material('#5fe08a', { glow: '#4fe890', strength: 1.5 });
  const path = [
    [-1.8, -1],
    [-0.7, 0.1],
    [0, -0.5],
    [1.3, 1],
  ] as const;
  // Because slice drops the first point, path[index] is the point before [x, y]. Index 0 draws
  // from [-1.8, -1] to [-0.7, 0.1].
  path.slice(1).forEach(([x, y], index) => {
    const [fromX, fromY] = path[index] as FlatPoint;
    model.bar([fromX, fromY, 0], [x, y, 0], 0.2, green, 6);
  });
  // The base of the arrowhead has its middle at [1.15, 0.85], just behind the end of the line, so
  // the two overlap.
  model.slab(
    [
      [0.6, 1.3],
      [1.7, 0.4],
      [1.9, 1.7],
    ],
    0.34,
    green,
  );
}
