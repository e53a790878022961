import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const GREEN = material('#4fa64a', { gloss: 0.15 });
const THORN = material('#fff6d8');
const CLAY = material('#cf6f42');
const HAT = [material('#f2443e'), material('#ffd23e')];

/** A cactus with two arms and a party hat. */
export default function cactus(model: Model): void {
  inRoom(model, () => {
    model.cylinder(0.25, 0.035, shaded(CLAY, 0.75), {}, 28);
    model.cylinder([0.16, 0.22], 0.26, CLAY, { y: 0.03 }, 28);
    model.ring(0.22, 0.03, shaded(CLAY, 1.15), { y: 0.29, tilt: Math.PI / 2 });
    model.cylinder(0.2, 0.02, material('#6d4a2f'), { y: 0.27 }, 20);
    stem(model, 0.15, 0.78, { y: 0.26 });
    for (const [side, height, length] of [
      [1, 0.62, 0.34],
      [-1, 0.5, 0.26],
    ] as const) {
      const elbow = side * 0.29;
      model.bar([0, height, 0], [0, height, elbow], 0.07, shaded(GREEN, 0.9), 12);
      model.ball(0.075, GREEN, { y: height, z: elbow });
      stem(model, 0.075, length, { y: height, z: elbow });
    }
    for (let petal = 0; petal < 6; petal++)
      model.at({ y: 0.83, z: -0.29, turn: (petal / 6) * 2 * Math.PI }, () =>
        model.ball(0.05, material('#ff6fa8'), { x: 0.045, y: 0.02, scale: [1, 0.45, 0.6] }, 1),
      );
    model.ball(0.03, material('#ffe14a'), { y: 0.86, z: -0.29 }, 1);
    partyHat(model, { x: 0.03, y: 1.15, roll: -0.2 });
  });
}

function stem(model: Model, radius: number, height: number, place: Placement): void {
  const ribs = radius > 0.1 ? 12 : 8;
  model.at(place, () => {
    model.cylinder(radius * 0.9, height, shaded(GREEN, 0.6), {}, 20);
    model.ball(radius * 0.95, shaded(GREEN, 0.9), { y: height, scale: [1, 0.8, 1] });
    for (let rib = 0; rib < ribs; rib++)
      model.at({ turn: (rib / ribs) * 2 * Math.PI }, () => {
        model.bar([radius * 0.88, 0, 0], [radius * 0.88, height, 0], radius * 0.17, GREEN, 6);
        model.bar([radius * 0.88, height, 0], [0, height + radius * 0.8, 0], radius * 0.15, GREEN, 6);
        for (let y = 0.05 + (rib % 2) * 0.04; y < height; y += 0.085)
          model.ball(0.011, THORN, { x: radius * 1.06, y }, 0);
      });
  });
}

function partyHat(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let stripe = 0; stripe < 5; stripe++) {
      const [wide, narrow] = [0.11 - stripe * 0.021, 0.11 - (stripe + 1) * 0.021];
      model.cylinder([wide, narrow], 0.052, cycle(HAT, stripe), { y: stripe * 0.052 }, 20);
    }
    model.ball(0.035, material('#ffffff'), { y: 0.27 }, 1);
  });
}
