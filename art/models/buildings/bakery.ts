import { cycle } from '../../kit/lists.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { cornerShop } from './corner-shop.ts';

const SPRINKLES = ['#fff3c4', '#7fd6e8', '#ffd23f', '#ffffff'];

export default function bakery(model: Model): void {
  cornerShop(model, {
    wall: material('#c67a52', { pattern: 'brick', size: 0.36 }),
    front: material('#2e6f62'),
    cloth: '#d8483b',
    parasols: ['#d8483b', '#2e8a76'],
    goods: ['#d99a4e', '#e8b86a', '#b9713a', '#f2cf8e'],
    drawSign: drawDonut,
  });
}

function drawDonut(model: Model): void {
  model.ring(1, 0.48, material('#d9974a', { glow: '#ff9f40', strength: 0.25 }));
  model.ring(1, 0.47, material('#ff8fb8', { glow: '#ff6fa8', strength: 0.8 }), { z: 0.1 });
  for (let index = 0; index < 22; index++) {
    const angle = index * 2.4;
    const reach = 1 + 0.28 * Math.sin(index * 5.1);
    const place = { x: reach * Math.cos(angle), y: reach * Math.sin(angle), z: 0.56, roll: index };
    const sugar = material(cycle(SPRINKLES, index), { glow: '#ffe2a0', strength: 1.2 });
    model.box([0.28, 0.09, 0.08], sugar, place);
  }
}
