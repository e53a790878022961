/*
 * The body outline passed to parkedCar has a dip behind the cab, and the callback lines that dip
 * as a truck bed and plants it. The bed's numbers are taken from the outline, so the two must
 * change together.
 */
import { cycle } from '../../kit/lists.ts';
import { BARK, DARK, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { crown } from '../../kit/trees.ts';
import { parkedCar } from './parked-car.ts';

const PAINT = material('#4f8f5a', { gloss: 0.7 });
/** Positions on the truck bed. */
const TREES: FlatPoint[] = [
  [-1.04, -0.26],
  [-0.62, -0.16],
  [-0.9, 0.28],
];
const POTS = ['#d07a4c', '#e2b04a', '#d07a4c'];

/** A pickup with three young trees. */
export default function pickup(model: Model): void {
  const shape = {
    half: 1.36,
    top: [
      [-1.36, 0.5],
      [-1.36, 0.8],
      [-1.28, 0.8],
      [-1.28, 0.56],
      [-0.34, 0.56],
      [-0.34, 0.74],
      [0.72, 0.74],
      [1.26, 0.68],
      [1.36, 0.5],
    ],
    windows: [-0.3, -0.22, 0.38, 0.74],
    shoulder: 0.74,
    roof: 1.2,
    posts: [],
    doors: [-0.24, 0.56],
  } as const;
  parkedCar(model, PAINT, shape, () => {
    // Centred at -0.81 and 0.94 long, the floor runs from -1.28 to -0.34, exactly the low stretch
    // of the outline.
    model.box([0.94, 0.01, 1.1], DARK, { x: -0.81, y: 0.56 });
    // The side walls reach 0.56 + 0.24 = 0.8, level with the tailgate in the outline.
    for (const z of [-0.58, 0.58]) model.box([0.96, 0.24, 0.06], PAINT, { x: -0.81, y: 0.56, z });
    for (const [index, [x, z]] of TREES.entries()) {
      const place = { x, y: 0.57, z };
      model.cylinder([0.11, 0.15], 0.2, material(cycle(POTS, index)), place, 16);
      model.cylinder(0.018, 0.4, BARK, { ...place, y: 0.75 }, 6);
      // Brightness and crown height both grow with the index: 0.9, 1 and 1.1, at heights 1.2, 1.28
      // and 1.36.
      const green = shaded(material('#58a83a', { pattern: 'leaf', size: 0.4 }), 0.9 + 0.1 * index);
      crown(model, [[x, 1.2 + 0.08 * index, z, 0.2]], green, { leaf: 0.055, leaves: 2200 });
    }
  });
}
