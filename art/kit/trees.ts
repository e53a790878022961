/*
 * Builds trees and bushes from simple shapes and draws them into the `Model` it is given. The
 * round tree, cypress and bush share one path: a list of clumps goes to `crown`, which draws dark
 * cores, spreads leaf centres around them and hands the visible ones to `addLeaf`. The pine and
 * the palm build their branches and fronds from triangles and quads instead. Plants are drawn
 * inside `model.at`, so their coordinates are relative to `place`.
 */
import { IcosahedronGeometry, OctahedronGeometry } from 'three';
import { BARK, type Material, material, shaded } from './material.ts';
import type { Model, Placement, Point } from './model.ts';

/** Centre and radius of a ball of leaves. */
export type Clump = readonly [x: number, y: number, z: number, radius: number];

/**
 * Both polyhedra have no index, so three numbers make a corner and nine a triangle: 180 numbers
 * here, 72 for the plain leaf. `addLeaf` relies on this when it walks them in threes.
 */
const LEAF_SHAPE = new IcosahedronGeometry(1, 0).attributes.position?.array ?? [];
/** For 3D views, which show tens of thousands of leaves. */
const PLAIN_LEAF = new OctahedronGeometry(1, 0).attributes.position?.array ?? [];
/** Steps of this angle distribute leaves, fruit and blossoms evenly. */
export const GOLDEN_ANGLE = 2.399963;

interface Foliage {
  leaf?: number;
  /** Leaves on a clump with a radius of 1 m. */
  leaves?: number;
}

/** Leaves on dark balls, such as the crown of a tree or a hedge. */
export function crown(
  model: Model,
  clumps: readonly Clump[],
  green: Material,
  { leaf = 0.5, leaves = 26 }: Foliage = {},
): void {
  // These cores close the gaps between leaves. They stay behind the leaf centres, which lie at
  // least 0.846 radii from the middle.
  for (const [x, y, z, radius] of clumps)
    model.ball(radius * 0.86, shaded(green, 0.5), { x, y, z, scale: [1, 0.92, 1] });
  for (const clump of clumps) {
    const [x, y, z, radius] = clump;
    // Surface grows with the square of the radius, so this keeps the density equal: a radius of
    // 2.15 gets 120 leaves at the default of 26.
    const count = Math.round(leaves * radius * radius);
    for (let index = 0; index < count; index++) {
      // Equal steps in height cover equal areas of a sphere, so leaves don't crowd at the poles.
      // Four leaves get 0.75, 0.25, -0.25 and -0.75.
      const up = 1 - (2 * (index + 0.5)) / count;
      const flat = Math.sqrt(1 - up * up);
      const angle = index * GOLDEN_ANGLE + model.random() * 0.9;
      const out: Point = [flat * Math.cos(angle), up, flat * Math.sin(angle)];
      const reach = radius * (0.9 + 0.16 * model.random());
      const center: Point = [x + out[0] * reach, y + out[1] * reach * 0.94, z + out[2] * reach];
      // A leaf deep inside a neighbouring clump would be hidden, so it is dropped before it costs
      // triangles.
      if (clumps.some((other) => other !== clump && isInside(center, other))) continue;
      const size = leaf * (0.75 + 0.6 * model.random());
      // The factor runs from about 0.66 to 1.34 and rises with height, which leaves the underside
      // darker.
      addLeaf(model, center, out, size, shaded(green, 0.82 + 0.36 * model.random() + 0.16 * up));
    }
  }
}

/** Lights a leaf mostly like its clump. Otherwise the crown would look like gravel. */
export function addLeaf(model: Model, center: Point, out: Point, size: number, green: Material): void {
  const positions: number[] = [];
  const normals: number[] = [];
  const angle = model.random() * 6;
  const [cosine, sine] = [Math.cos(angle), Math.sin(angle)];
  const shape = model.isSimplified ? PLAIN_LEAF : LEAF_SHAPE;
  for (let start = 0; start < shape.length; start += 3) {
    const [x = 0, tall = 0, z = 0] = [shape[start], shape[start + 1], shape[start + 2]];
    const [right, up, front] = [x * cosine - z * sine, tall * 0.62, x * sine + z * cosine];
    positions.push(center[0] + right * size, center[1] + up * size, center[2] + front * size);
    // The clump's outward direction outweighs the leaf's own shape, and 0.12 tips the normal
    // upwards. The result does not have unit length.
    normals.push(out[0] * 0.75 + right * 0.5, out[1] * 0.75 + up * 0.5 + 0.12, out[2] * 0.75 + front * 0.5);
  }
  // One `chance` serves the whole leaf, and the spread leaves the caller's paint unchanged.
  model.triangles(positions, { ...green, chance: model.random() }, normals);
}

function isInside([x, y, z]: Point, [left, low, far, radius]: Clump): boolean {
  // The limit is tighter than the core's 0.86, so leaves survive along the seam where two clumps
  // meet.
  return Math.hypot(x - left, y - low, z - far) < radius * 0.72;
}

export const ROUND_CROWN: readonly Clump[] = [
  [0, 5.2, 0, 2.15],
  [1.35, 4.3, 0.5, 1.55],
  [-1.2, 4.4, 0.9, 1.5],
  [0.2, 4.2, -1.4, 1.55],
  [-0.7, 6.3, -0.3, 1.45],
  [0.9, 6.1, 0.6, 1.25],
  [0.1, 4, 1.5, 1.3],
];

export function roundTree(model: Model, place: Placement, color = '#5aa632'): void {
  // `place` is spread last, so a `turn` from the caller replaces the random one.
  model.at({ turn: model.random() * 6.28, ...place }, () => {
    model.cylinder([0.42, 0.26], 3.2, BARK, {}, 8);
    model.bar([0, 2.4, 0], [0.8, 4.1, 0.8], [0.18, 0.1], BARK, 6);
    model.bar([0, 2.4, 0], [-0.6, 4, -0.9], [0.18, 0.1], BARK, 6);
    crown(model, ROUND_CROWN, material(color, { pattern: 'leaf' }));
  });
}

/** A pine with five layers of branches, optionally covered with snow. */
export function pine(model: Model, place: Placement, color = '#2f7d46', snow?: Material): void {
  const green = material(color, { pattern: 'leaf' });
  model.at({ turn: model.random() * 6.28, ...place }, () => {
    model.cylinder([0.36, 0.24], 2, BARK, {}, 8);
    for (let skirt = 0; skirt < 5; skirt++) {
      // Each layer is narrower, 1.42 higher and one branch poorer than the last. Its cone is 2.2
      // tall, so layers overlap by 0.78.
      const [radius, y, branches] = [2.25 - skirt * 0.42, 1.5 + skirt * 1.42, 13 - skirt];
      model.cylinder([radius * 0.86, 0.1], 2.2, shaded(green, 0.62), { y }, 12);
      for (let branch = 0; branch < branches; branch++) {
        const turn = (branch / branches) * 2 * Math.PI + skirt * 0.5;
        const needles = shaded(green, 0.85 + 0.4 * model.random());
        const [side, out] = [radius * 0.3, radius * 0.86];
        const tip = [0, -2.15, radius * 1.1];
        // Two triangles share the ridge from the trunk to the tip, so the twig is folded along its
        // middle.
        const twig = [0, 0.3, 0, -side, -1.75, out, ...tip, 0, 0.3, 0, ...tip, side, -1.75, out];
        model.at({ y: y + 1.9, turn }, () => {
          model.triangles(twig, needles);
          // Leaves only this callback; the other branches are still drawn.
          if (!snow) return;
          const scale = 0.55 + 0.3 * model.random();
          model.at({ y: 0.24, z: 0.06, scale }, () => model.triangles(twig, snow));
        });
      }
    }
  });
}

export function cypress(model: Model, place: Placement, color = '#3c7f3a'): void {
  const clumps: Clump[] = [
    [0, 1.1, 0, 0.72],
    [0, 2.1, 0, 0.8],
    [0, 3.1, 0, 0.74],
    [0, 4.1, 0, 0.6],
    [0, 5.1, 0, 0.4],
  ];
  model.at(place, () => {
    model.cylinder(0.2, 0.6, BARK, {}, 6);
    crown(model, clumps, material(color, { pattern: 'leaf' }), { leaf: 0.3, leaves: 44 });
  });
}

export function bush(model: Model, place: Placement, color = '#4e9a38'): void {
  const clumps: Clump[] = [
    [0, 0.7, 0, 1],
    [0.8, 0.55, 0.2, 0.75],
    [-0.7, 0.5, 0.4, 0.75],
  ];
  model.at(place, () =>
    crown(model, clumps, material(color, { pattern: 'leaf' }), { leaf: 0.34, leaves: 40 }),
  );
}

export function palmTree(model: Model, place: Placement, color = '#4ea63a'): void {
  const green = material(color, { pattern: 'leaf' });
  model.at({ turn: model.random() * 6, ...place }, () => {
    for (let ring = 0; ring < 7; ring++) {
      const radius = 0.26 - ring * 0.015;
      const bark = shaded(BARK, ring % 2 ? 1.25 : 1);
      // The square bends the trunk: the last ring starts at x 0.63, y 4.92 and ends near the
      // fronds' origin at 0.62, 5.75. Change these together.
      model.cylinder([radius, radius - 0.04], 0.86, bark, { x: 0.0175 * ring * ring, y: ring * 0.82 }, 8);
    }
    for (let frond = 0; frond < 13; frond++) {
      const turn = (frond / 13) * 2 * Math.PI + model.random() * 0.2;
      const rise = 0.5 + 0.275 * (frond % 3);
      model.at({ x: 0.62, y: 5.75, turn }, () =>
        drawFrond(model, rise, shaded(green, 0.8 + 0.45 * model.random())),
      );
    }
    model.ball(0.3, BARK, { x: 0.62, y: 5.5 }, 1);
  });
}

function drawFrond(model: Model, rise: number, green: Material): void {
  let [fromX, fromY, fromWidth] = [0, 0, 0.12];
  [0.42, 0.5, 0.46, 0.3, 0.03].forEach((width, index) => {
    const part = index + 1;
    // The sine lifts the frond and the square pulls it down. At part 5 the sine is almost 0, so
    // every `rise` ends about 1.7 below the start.
    const [x, y] = [part * 0.58, rise * Math.sin(part * 0.62) - part * part * 0.07];
    for (const side of [-1, 1]) {
      model.quad(
        [fromX, fromY, 0],
        [x, y, 0],
        [x, y - width * 0.45, side * width],
        [fromX, fromY - fromWidth * 0.45, side * fromWidth],
        green,
      );
    }
    // Moves on only after both halves are drawn, because they share the same starting edge.
    [fromX, fromY, fromWidth] = [x, y, width];
  });
}
