import { atPersonScale } from '../../kit/farm.ts';
import { type Material, material, shaded, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const LEAF = material('#58a83a', { pattern: 'leaf' });

/** Cabbages, carrots and tomatoes in a wooden frame. */
export default function vegetableBed(model: Model): void {
  atPersonScale(model, 5.2, () => {
    model.box([3, 0.3, 2.2], material('#6d4a2f'));
    for (const side of [-1, 1]) {
      model.box([3.2, 0.4, 0.1], shaded(WOOD, 1.2), { z: side * 1.1 });
      model.box([0.1, 0.4, 2.2], shaded(WOOD, 1.2), { x: side * 1.55 });
    }
    for (let plant = 0; plant < 5; plant++) {
      const x = plant * 0.6 - 1.2;
      drawTomato(model, { x, y: 0.3, z: -0.7 });
      drawBall(model, 0.24, material('#a8dc6a'), { x, y: 0.42, z: 0.02 });
      drawCarrot(model, { x, y: 0.3, z: 0.7 });
    }
  });
}

function drawBall(model: Model, radius: number, heart: Material, place: Placement): void {
  model.at(place, () => {
    model.ball(radius, heart, {}, 2);
    for (let leaf = 0; leaf < 6; leaf++) {
      const angle = leaf * 1.05;
      const at = { x: radius * Math.cos(angle), y: -0.03, z: radius * Math.sin(angle) };
      model.ball(radius * 0.62, shaded(LEAF, 1.1), { ...at, scale: [1, 0.6, 1] }, 1);
    }
  });
}

function drawTomato(model: Model, place: Placement): void {
  model.at(place, () => {
    model.bar([0, 0, 0], [0, 1, 0], 0.03, WOOD, 5);
    for (let leaf = 0; leaf < 9; leaf++) {
      const at = { x: 0.15 * Math.cos(leaf * 2.4), y: 0.12 + leaf * 0.09, z: 0.15 * Math.sin(leaf * 2.4) };
      model.ball(0.15, shaded(LEAF, 0.75 + 0.4 * model.random()), at, 0);
      if (leaf % 3 === 1)
        model.ball(0.1, material('#ef3a26', { gloss: 0.4 }), { ...at, x: at.x * 1.8, z: 0.2 }, 1);
    }
  });
}

function drawCarrot(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.11, 0.08], 0.12, material('#ff8420'), {}, 10);
    for (let leaf = 0; leaf < 6; leaf++)
      model.bar(
        [0, 0.1, 0],
        [0.2 * Math.cos(leaf * 1.05), 0.5, 0.2 * Math.sin(leaf * 1.05)],
        [0.03, 0.07],
        shaded(LEAF, 0.9 + 0.1 * leaf),
        4,
      );
  });
}
