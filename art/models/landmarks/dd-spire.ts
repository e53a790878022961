import { planter } from '../../kit/garden.ts';
import { type Face, glassFace, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { type Material, material, STONE, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { bush } from '../../kit/trees.ts';

interface Crystal {
  readonly sides: number;
  /** Radius and height of each ring of corners, from the ground up. */
  readonly profile: readonly FlatPoint[];
  /** The highest point, off-centre as in real crystals. */
  readonly tip: Point;
  readonly tint: string;
}

const EDGE = material('#eafcff', { gloss: 0.6, glow: '#7fe6ff', strength: 0.95 });
const FLOOR = 2;
const PANE = 1.1;
const OFFICE = ['#ffb64e', '#ffd795', '#ffa838', '#7fdcff'];

const TALL: Crystal = {
  sides: 6,
  profile: [
    [3.5, 0],
    [4.5, 12],
    [3.7, 34],
    [2.7, 44],
  ],
  tip: [0.9, 54, -0.6],
  tint: '#2f9fd8',
};

/** A large crystal tower with smaller ones around it. */
export default function spire(model: Model): void {
  paving(model, [15.6, 15.6]);
  model.cylinder([7.2, 6.9], 0.5, STONE, { y: 0.16, turn: 0.26 }, 6);
  model.at({ y: 0.6, turn: 0.26 }, () => drawCrystal(model, TALL));
  drawShard(model, 25, 2.3, '#46c3d8', { x: 3.9, z: 1.2, roll: -0.13, turn: 0.5 });
  drawShard(model, 18, 2.1, '#6a8fe8', { x: -1.8, z: 3.9, tilt: 0.14, turn: 0.2 });
  drawShard(model, 15, 1.9, '#6a8fe8', { x: 1, z: -4.2, tilt: -0.15, turn: 0.9 });
  drawShard(model, 21, 2.1, '#46c3d8', { x: -4.1, z: -0.8, roll: 0.13, turn: 0.3 });
  drawShard(model, 8.5, 1.4, '#9be0f2', { x: 2.6, z: 4.3, roll: -0.18, tilt: 0.2 });
  drawSquare(model);
}

function drawShard(model: Model, height: number, radius: number, tint: string, place: Placement): void {
  const profile: FlatPoint[] = [
    [radius * 0.75, -0.6],
    [radius, height * 0.3],
    [radius * 0.82, height * 0.78],
  ];
  model.at(place, () => drawCrystal(model, { sides: 5, profile, tip: [radius * 0.25, height, 0], tint }));
}

/** Flat glass faces with bright edges. */
function drawCrystal(model: Model, { sides, profile, tip, tint }: Crystal): void {
  const corner = (ring: FlatPoint | undefined, side: number): Point => {
    if (!ring) return tip;
    const [radius, height] = ring;
    const angle = (side / sides) * 2 * Math.PI;
    return [radius * Math.sin(angle), height, radius * Math.cos(angle)];
  };
  profile.forEach((ring, level) => {
    const above = profile[level + 1];
    for (let side = 0; side < sides; side++) {
      const [left, topLeft] = [corner(ring, side), corner(above, side)];
      const face: Face = [left, corner(ring, side + 1), corner(above, side + 1), topLeft];
      glassFace(model, face, [PANE, FLOOR], () => officeGlass(model, tint, side));
      model.bar(left, topLeft, 0.11, EDGE, 5);
    }
  });
}

/** Neighbouring faces differ in brightness more than real light would cause, which makes glass look like crystal. */
function officeGlass(model: Model, tint: string, side: number): Material {
  const glass = tintedGlass(model, { tint, lit: 0.42, light: OFFICE });
  return shaded(glass, cycle([0.95, 0.4, 1.8], side));
}

function drawSquare(model: Model): void {
  for (const x of [-6.6, 6.6]) planter(model, { x, z: -x });
  bush(model, { x: 6.2, z: 6.2, scale: 0.8 });
  bush(model, { x: -6.4, z: -6.4, scale: 0.8 });
  streetLamp(model, { x: 0.6, z: 7.1 });
  streetLamp(model, { x: 7.1, z: 0.6 });
  bench(model, { x: 3.6, z: 7.1 });
  bench(model, { x: 7.1, z: 3.6, turn: Math.PI / 2 });
  model.light(9, { x: 2, y: 4, z: 6 }, '#7fe0ff', 0.9);
  model.light(9, { x: 6, y: 4, z: 2 }, '#7fe0ff', 0.9);
}
