/*
 * Builds a crouching skier from mirrored halves for skis, legs, arms and poles, then adds one
 * leaning body with head and goggles. The part picks suit and skis from two lists of equal length,
 * so each suit keeps its own ski colour.
 */
import type { View } from '../../catalogue.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const SUITS = ['#e8413c', '#2f86e0', '#ffc62e', '#9a5be0'];
const SKIS = ['#ffc62e', '#ff5fa8', '#35b06a', '#ffffff'];

/** A skier who goes down towards +x. People are drawn larger than life. */
export default function skier(model: Model, { part }: View): void {
  const suit = material(cycle(SUITS, Number(part)), { gloss: 0.2 });
  const skis = material(cycle(SKIS, Number(part)), { gloss: 0.5 });
  model.lot = 2.6;
  model.at({ scale: 1.25 }, () => {
    for (const side of [-0.55, 0.55]) {
      model.box([5.4, 0.12, 0.42], skis, { x: 0.3, z: side });
      model.box([0.7, 0.12, 0.42], skis, { x: 3.2, y: 0.12, z: side, roll: 0.6 });
      model.box([0.9, 0.4, 0.46], BLACK, { y: 0.12, z: side });
      // The knee lies ahead of both foot and hip, which makes the crouch; the two bars must share
      // the point [0.7, 1.4].
      model.bar([0, 0.4, side], [0.7, 1.4, side], 0.32, material('#2a2f45'), 8);
      model.bar([0.7, 1.4, side], [-0.2, 2.2, side * 0.8], 0.36, material('#2a2f45'), 8);
      model.bar([0.3, 3.5, side * 1.5], [1.2, 2.6, side * 2], 0.25, suit, 6);
      model.bar([1.3, 2.7, side * 2], [-1.6, 1.5, side * 2.6], 0.08, STEEL, 5);
    }
    // The negative roll tips the body towards +x. The arms are drawn outside this group, so a new
    // lean needs new shoulder points.
    model.at({ x: -0.2, y: 2, roll: -0.4 }, () => {
      model.cushion([1.2, 2, 1.7], suit, {}, 0.45);
      model.ball(0.82, material('#ffffff', { gloss: 0.5 }), { y: 2.7 }, 2);
      model.box([0.3, 0.5, 1.2], material('#ff9a2e', { gloss: 0.9 }), { x: 0.66, y: 2.4 });
    });
  });
}
