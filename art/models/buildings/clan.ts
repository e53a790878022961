import { GOLD, type Material, material, STEEL, shaded, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';

/** Shared parts of clan houses. */

export const CLAN_RED = material('#c62f3a', { glow: '#ff5048', strength: 0.25 });
const BRIGHT = material('#ffcf4a', { gloss: 0.8, glow: '#ffc04a', strength: 0.9 });

/** Two swords behind a shield, 4 m high. */
export function crest(model: Model, place: Placement): void {
  const outline = (size: number): FlatPoint[] =>
    [
      [0, -1.6],
      [1.1, -0.7],
      [1.35, 1.3],
      [0, 1.6],
      [-1.35, 1.3],
      [-1.1, -0.7],
    ].map(([x = 0, y = 0]) => [x * size, y * size]);
  model.at(place, () => {
    for (const side of [-1, 1]) drawSword(model, side);
    model.slab(outline(1.12), 0.4, GOLD);
    model.slab(outline(0.94), 0.52, CLAN_RED);
    model.slab(
      [
        [-0.72, -0.35],
        [0.72, -0.35],
        [0.9, 0.75],
        [0.4, 0.25],
        [0, 0.95],
        [-0.4, 0.25],
        [-0.9, 0.75],
      ],
      0.72,
      BRIGHT,
    );
  });
}

function drawSword(model: Model, side: number): void {
  const blade = shaded(STEEL, 1.4);
  model.at({ roll: side * 0.8, z: -0.05 }, () => {
    model.box([0.34, 4, 0.2], blade, { y: -1.2 });
    model.cylinder([0.24, 0.01], 0.5, blade, { y: 2.8, scale: [1, 1, 0.5] }, 4);
    model.box([1.3, 0.26, 0.3], GOLD, { y: -1.4 });
    model.box([0.24, 0.8, 0.24], WOOD, { y: -2.2 });
    model.ball(0.22, GOLD, { y: -2.3 }, 1);
  });
}

/** A swallow-tailed banner. Its origin is the upper edge. */
export function banner(model: Model, [width, length]: FlatPoint, place: Placement, cloth = CLAN_RED): void {
  const half = width / 2;
  const shape = (size: number, paint: Material, depth: number) =>
    model.slab(
      [
        [-half * size, 0],
        [-half * size, -length * size],
        [0, -length * size + half],
        [half * size, -length * size],
        [half * size, 0],
      ],
      depth,
      paint,
    );
  model.at(place, () => {
    shape(1, GOLD, 0.1);
    shape(0.84, cloth, 0.16);
    model.ball(half * 0.42, BRIGHT, { y: -length * 0.42, z: 0.06, scale: [1, 1, 0.4] }, 1);
    model.bar([-half - 0.2, 0, 0], [half + 0.2, 0, 0], 0.09, WOOD);
  });
}

export function battlements(model: Model, [width, depth]: FlatPoint, y: number, stone: Material): void {
  for (const side of [-1, 1]) {
    for (const [length, isFront] of [
      [width, true],
      [depth, false],
    ] as const) {
      const teeth = Math.max(2, Math.round(length / 1.7));
      for (let tooth = 0; tooth < teeth; tooth++) {
        const along = (tooth / (teeth - 1) - 0.5) * (length - 0.9);
        const away = (side * ((isFront ? depth : width) - 0.5)) / 2;
        model.box([0.9, 1.1, 0.9], stone, isFront ? { x: along, y, z: away } : { x: away, y, z: along });
      }
    }
  }
}
