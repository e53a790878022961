/*
 * Builds garden pieces from simple shapes. Hedges and fences take two end points, which `along`
 * turns into a frame of their own, so that their drawing code only deals with a length. The other
 * public functions take a placement and draw inside `model.at`; `hedgedLawn` combines hedges and a
 * flower bed in such a frame. Leaves and blossoms are scattered with the model's random sequence,
 * so the order of calls affects how later pieces look.
 */
import { material, PAVING, STONE, shaded, WHITE } from './material.ts';
import type { FlatPoint, Model, Placement } from './model.ts';
import { crown } from './trees.ts';

const BLOSSOMS = ['#f0455f', '#ffcf3f', '#ff8fb5', '#ffffff', '#a770e8'];

export function planter(model: Model, place: Placement, pot = STONE): void {
  model.at(place, () => {
    model.box([1.3, 0.7, 1.3], pot);
    crown(model, [[0, 1.25, 0, 0.72]], material('#57a23a', { pattern: 'leaf' }), { leaf: 0.3, leaves: 44 });
  });
}

export function hedge(model: Model, from: FlatPoint, to: FlatPoint, height = 0.9, width = 0.8): void {
  const green = material('#4c9436', { pattern: 'leaf' });
  along(model, from, to, (length) => {
    // A darker core, a little lower than the hedge, shows between the leaf balls instead of a gap.
    model.box([length, height * 0.92, width], shaded(green, 0.75));
    // Each slot of at most 0.42 gets six balls: a hedge of length 4 has 10 slots and 60 balls.
    const count = Math.ceil(length / 0.42);
    for (let index = 0; index < count; index++) {
      for (const [y, z] of [
        [height, -0.24],
        [height, 0.24],
        [height * 0.68, width / 2],
        [height * 0.25, width / 2],
        [height * 0.68, -width / 2],
        [height * 0.25, -width / 2],
      ] as const) {
        // Keeps a ball's centre in the middle 60% of its slot, so none passes the ends of the
        // hedge.
        const x = ((index + 0.2 + 0.6 * model.random()) / count - 0.5) * length;
        const leaf = shaded(green, 0.85 + 0.4 * model.random());
        model.ball(0.3 + 0.07 * model.random(), leaf, { x, y, z, scale: [1, 0.8, 1] }, 0);
      }
    }
  });
}

export function fence(model: Model, from: FlatPoint, to: FlatPoint, paint = WHITE, height = 0.95): void {
  along(model, from, to, (length) => {
    for (const y of [0.3, 0.68]) model.box([length, 0.1, 0.08], paint, { y: y * height });
    const pickets = Math.round(length / 0.55);
    // `pickets` counts the gaps, so one more picket is drawn. A length of 5.5 has 10 gaps and 11
    // pickets, with posts at 0, 5 and 10. The far end gets a post only if the gaps are a multiple
    // of 5.
    for (let picket = 0; picket <= pickets; picket++) {
      const x = (picket / pickets - 0.5) * length;
      const isPost = picket % 5 === 0;
      model.box([isPost ? 0.24 : 0.17, height * (isPost ? 1.15 : 0.95), 0.14], paint, { x });
    }
  });
}

/** Draws along a line, with the origin in its middle and x towards its second point. */
function along(
  model: Model,
  [left, far]: FlatPoint,
  [right, near]: FlatPoint,
  draw: (length: number) => void,
) {
  const [x, z] = [(left + right) / 2, (far + near) / 2];
  // Negated because a positive turn about y moves +x towards -z. From [0, 0] to [0, 4], the turn
  // is -π/2, and x runs towards +z.
  const turn = -Math.atan2(near - far, right - left);
  model.at({ x, z, turn }, () => draw(Math.hypot(right - left, near - far)));
}

export function flowerBed(model: Model, [width, depth]: FlatPoint, place: Placement, flowers = 20): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  model.at(place, () => {
    model.box([width, 0.16, depth], material('#6d4a2f'));
    for (let flower = 0; flower < flowers; flower++) {
      const [x, z] = [(model.random() - 0.5) * width * 0.9, (model.random() - 0.5) * depth * 0.9];
      model.ball(0.2, green, { x, y: 0.25, z }, 0);
      model.ball(0.17, material(model.pick(BLOSSOMS)), { x, y: 0.46, z }, 0);
    }
  });
}

export function pool(model: Model, [width, depth]: FlatPoint, place: Placement): void {
  const water = material('#2fb4dc', { pattern: 'water', gloss: 0.6, glow: '#35c8f0', strength: 0.55 });
  model.at(place, () => {
    model.box([width + 0.9, 0.2, depth + 0.9], PAVING);
    model.box([width, 0.06, depth], water, { y: 0.2 });
    model.light(4, { y: 0.9 }, '#58d8ff', 0.5);
  });
}

/**
 * `radius` changes only the basin and its water. The outermost drops of the jets stay at 1.85 from
 * the middle, so they fall inside the basin's wall only if `radius` is more than 2.2.
 */
export function fountain(model: Model, place: Placement, radius = 2.6): void {
  const water = (strength: number) =>
    material('#49bfe6', { pattern: 'water', gloss: 0.6, glow: '#49c6ee', strength });
  const basin: FlatPoint[] = [
    [radius, 0],
    [radius, 0.7],
    [radius - 0.35, 0.7],
    [radius - 0.35, 0.4],
    [0.01, 0.4],
  ];
  const bowl: FlatPoint[] = [
    [0.5, 0.4],
    [0.28, 0.9],
    [0.25, 1.6],
    [1.25, 2],
    [1.3, 2.15],
    [0.01, 2.1],
  ];
  const top: FlatPoint[] = [
    [0.16, 2.1],
    [0.12, 2.9],
    [0.45, 3.1],
    [0.01, 3.08],
  ];
  model.at(place, () => {
    for (const profile of [basin, bowl, top]) model.revolve(profile, WHITE);
    // Reaches 0.01 into the basin's wall, so that no gap shows around the water.
    model.cylinder(radius - 0.34, 0.06, water(0.5), { y: 0.42 }, 32);
    model.cylinder(1.15, 0.05, water(0.4), { y: 2.12 }, 24);
    drawJets(model);
    model.light(5, { y: 1.2 }, '#7fdcff', 0.6);
  });
}

function drawJets(model: Model): void {
  const drop = material('#eefaff', { glow: '#a8e6ff', strength: 0.5 });
  for (let jet = 0; jet < 14; jet++) {
    const angle = (jet / 14) * 2 * Math.PI;
    for (let part = 0; part < 6; part++) {
      const time = part / 5;
      const reach = 0.4 + 1.45 * time;
      // An arc that starts at 3.2, rises slightly and ends at 0.7, just above the basin's water.
      const y = 3.2 + 1.1 * time - 3.6 * time * time;
      model.ball(0.09, drop, { x: reach * Math.cos(angle), y, z: reach * Math.sin(angle) }, 0);
    }
  }
}

/** A lawn between hedges, with a flower bed at the front. */
export function hedgedLawn(model: Model, [width, depth]: FlatPoint, place: Placement): void {
  const [x, z] = [width / 2, depth / 2];
  model.at(place, () => {
    model.box([width, 0.34, depth], material('#62b03e', { pattern: 'lawn', size: 1.2 }));
    for (const side of [-1, 1]) {
      // Hedges are centred on the lawn's edges, so half their thickness lies outside `width` and
      // `depth`.
      hedge(model, [-x, side * z], [x, side * z], 0.8, 0.7);
      hedge(model, [side * x, -z], [side * x, z], 0.8, 0.7);
    }
    // Sinks 0.04 into the lawn, whose top is at 0.34.
    flowerBed(model, [width * 0.5, 1.2], { y: 0.3, z: z - 1.6 }, 34);
  });
}
