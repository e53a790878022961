/*
 * Draws farm animals, plants and objects from simple solids, mostly measured from the ground at y
 * = 0. The drawings open `model.at` with the caller's placement, so their own numbers stay local
 * to it. `horse` reuses `horseHead`, shrunk and moved onto the body. Bales and sunflowers vary
 * through `model.random()`, while the other shapes are fixed apart from their colours.
 */
import { BLACK, material, STEEL, shaded, WHITE } from './material.ts';
import type { FlatPoint, Model, Placement, Point } from './model.ts';
import { tube } from './tube.ts';

/** Animals, plants and equipment of farms. */

const STRAW = material('#e8bf52', { pattern: 'rough' });

/** Enlarges tools, benches and fences as much as people, who are drawn far larger than houses. Takes real metres. */
export function atPersonScale(model: Model, lot: number, draw: () => void): void {
  // Set before the call, so `draw` already runs with this lot.
  model.lot = lot;
  model.at({ scale: 3 }, draw);
}

/** A round hay bale that lies along z. */
export function hayBale(model: Model, place: Placement, radius = 0.9): void {
  const half = radius * 0.8;
  // A spiral from 0.93 of the radius down to 0.07 in about 3.3 turns. The reach shrinks by 0.026 a
  // step and would be negative from step 36, so a longer coil needs a smaller decrease.
  const coil = Array.from({ length: 34 }, (_, step): FlatPoint => {
    const [angle, reach] = [step * 0.62, radius * (0.93 - step * 0.026)];
    return [reach * Math.cos(angle), radius + reach * Math.sin(angle)];
  });
  model.at(place, () => {
    model.at({ y: radius, z: -half, tilt: Math.PI / 2 }, () =>
      model.cylinder(radius, 2 * half, STRAW, {}, 28),
    );
    for (const z of [-half, half]) {
      tube(
        model,
        coil.map(([x, y]): Point => [x, y, z]),
        radius * 0.05,
        shaded(STRAW, 0.72),
      );
    }
    for (let straw = 0; straw < 110; straw++) {
      // 2.4 radians is close to the golden angle, so the straws spread round the bale without
      // forming rows. In z they stay within 95% of its half length.
      const [angle, z] = [straw * 2.4, (model.random() - 0.5) * 1.9 * half];
      // The roll points local x outwards and local y along the curve, so the thin box lies flat on
      // the surface. Its y offset of minus half its height centres it on this point.
      const at = { x: radius * Math.cos(angle), y: radius + radius * Math.sin(angle), z, roll: angle };
      const paint = shaded(STRAW, 0.7 + 0.6 * model.random());
      model.at(at, () =>
        model.box([0.05, radius * 0.5, 0.07], paint, { y: -radius * 0.25, turn: model.random() }),
      );
    }
  });
}

export function milkChurn(model: Model, place: Placement): void {
  const tin = shaded(STEEL, 1.25);
  model.at(place, () => {
    // Pairs of radius and height, from the bottom up. The ends at 0.01 all but close the shape at
    // the axis.
    model.revolve(
      [
        [0.01, 0],
        [0.27, 0],
        [0.28, 0.62],
        [0.15, 0.82],
        [0.15, 0.92],
        [0.21, 0.94],
        [0.21, 1.02],
        [0.01, 1.05],
      ],
      tin,
      {},
      20,
    );
    for (const y of [0.12, 0.5]) model.cylinder(0.29, 0.04, shaded(STEEL, 0.8), { y }, 20);
    for (const side of [-1, 1]) model.ring(0.09, 0.025, STEEL, { x: side * 0.24, y: 0.72 });
  });
}

/**
 * Faces +x, unlike the horse, which faces +z.
 */
export function hen(model: Model, place: Placement, color = '#fff6e8'): void {
  const feathers = material(color);
  const red = material('#e8402f');
  model.at(place, () => {
    model.ball(0.26, feathers, { y: 0.36, scale: [1.25, 0.95, 0.9] }, 2);
    model.ball(0.17, feathers, { x: -0.32, y: 0.5, scale: [0.8, 1.2, 0.5] }, 1);
    model.ball(0.13, feathers, { x: 0.27, y: 0.62, scale: [0.9, 1.3, 0.9] }, 1);
    model.ball(0.06, red, { x: 0.27, y: 0.81, scale: [1.4, 1, 0.5] }, 1);
    model.bar([0.36, 0.64, 0], [0.46, 0.6, 0], [0.04, 0.01], material('#f5a623'), 5);
    model.ball(0.025, BLACK, { x: 0.36, y: 0.68, z: 0.08 }, 0);
    for (const z of [-0.08, 0.08]) model.bar([0, 0, z], [0, 0.2, z], 0.025, material('#f5a623'), 4);
  });
}

/** A sunflower that faces the street. */
export function sunflower(model: Model, place: Placement): void {
  const green = material('#4f9a34', { pattern: 'leaf' });
  const petals = material('#ffc928');
  const height = 1.9 + 0.7 * model.random();
  // `place` is spread last, so a `turn` from the caller replaces the random one of π / 4 ± 0.5.
  model.at({ turn: Math.PI / 4 + (model.random() - 0.5), ...place }, () => {
    model.bar([0, 0, 0], [0, height, 0], 0.07, green, 5);
    for (const side of [-1, 1])
      model.ball(
        0.3,
        green,
        { x: side * 0.28, y: height * 0.45, roll: side * 0.4, scale: [1, 0.25, 0.6] },
        1,
      );
    // The flower is built flat around the y axis. The tilt of 1.2, about 69 degrees, then stands
    // it almost upright.
    model.at({ y: height, z: 0.1, tilt: 1.2 }, () => {
      for (let petal = 0; petal < 11; petal++) {
        const angle = (petal / 11) * 2 * Math.PI;
        // The negative turn points the long axis of the petal away from the centre.
        const at = { x: 0.36 * Math.cos(angle), z: 0.36 * Math.sin(angle), turn: -angle };
        model.ball(0.2, petals, { ...at, scale: [1, 0.25, 0.6] }, 1);
      }
      model.cylinder(0.25, 0.1, material('#6b3f1e'), {}, 12);
    });
  });
}

/** Head and neck of a horse that looks over a half-door. It faces +z. */
export function horseHead(model: Model, color: string, place: Placement): void {
  const coat = material(color);
  model.at(place, () => {
    model.bar([0, 0, -0.5], [0, 1, 0.15], [0.42, 0.3], coat, 9);
    model.bar([0, 1.1, 0.1], [0, 0.72, 0.85], [0.3, 0.19], coat, 9);
    model.ball(0.2, shaded(coat, 0.65), { y: 0.7, z: 0.87 }, 1);
    model.box([0.13, 0.95, 0.3], shaded(coat, 0.35), { y: 0.5, z: -0.25, tilt: 0.5 });
    model.ball(0.14, WHITE, { y: 1.08, z: 0.38, scale: [0.6, 0.6, 1.6] }, 1);
    for (const x of [-0.16, 0.16]) {
      model.cylinder([0.09, 0.01], 0.32, coat, { x, y: 1.3, z: 0.05 }, 6);
      model.ball(0.05, BLACK, { x: x * 1.55, y: 1.1, z: 0.35 }, 0);
    }
  });
}

export function horse(model: Model, color: string, place: Placement): void {
  const coat = material(color);
  const mane = shaded(coat, 0.35);
  model.at(place, () => {
    model.ball(0.5, coat, { y: 1.25, z: -0.3, scale: [0.8, 0.85, 1.75] }, 3);
    for (const x of [-0.25, 0.25]) {
      for (const z of [-0.95, 0.3]) {
        // The leg starts inside the hoof, which is 0.14 high, and ends inside the body, whose
        // underside is at about 0.83, so neither joint shows a gap.
        model.bar([x, 0.1, z], [x, 1.1, z], [0.09, 0.16], coat, 7);
        model.cylinder(0.11, 0.14, mane, { x, z }, 7);
      }
    }
    // The neck begins at z = 0.5 - 0.5 × 0.85 = 0.075, well inside the body, which reaches to
    // about 0.575. A larger z or a smaller scale moves it towards the surface.
    horseHead(model, color, { y: 1.45, z: 0.5, scale: 0.85 });
    model.bar([0, 1.45, -1.1], [0, 0.55, -1.4], [0.12, 0.05], mane, 6);
  });
}
