/*
 * Builds a glazed flower shop with pots on a bench, on the ground and on a cart. The walls, the
 * glass roof and the gable flower are drawn in one shifted callback, while the pots, cart and
 * plants use the plot's own coordinates. The roof has to start where the wall glazing ends, and
 * drawPot serves both the bench rows and the cart.
 */
import { curtainWall } from '../../kit/facades.ts';
import { cycle } from '../../kit/lists.ts';
import { type Material, material, STONE, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { bush, cypress } from '../../kit/trees.ts';
import { awning, door, onWalls, WARM_LIGHT, wallLamp } from '../../kit/walls.ts';

const WIDTH = 7.6;
const DEPTH = 6.4;
const PINK = '#f07a9e';
const FRAME = material('#f7fbf4');
const GLASS = material('#a8dfe0', { pattern: 'glass', gloss: 0.7, glow: '#ffb04a', strength: 1.1 });
const BLOSSOMS = ['#f0455f', '#ffcf3f', '#ffffff', '#a770e8', '#ff8fb5', '#ff8a2c'];

/** A greenhouse with a huge flower on its gable, and a cart outside. */
export default function flowerShop(model: Model): void {
  model.at({ x: -1, z: -2 }, () => {
    model.box([WIDTH + 0.3, 0.8, DEPTH + 0.3], STONE);
    model.box([WIDTH - 0.1, 3.4, DEPTH - 0.1], material('#7fb87a'));
    onWalls(model, [WIDTH, DEPTH], (length, side) => {
      const glazing = { lit: 1, light: WARM_LIGHT, tint: '#8fd0b8', frame: FRAME, bar: 0.16 };
      curtainWall(model, length, { columns: 6, rows: 1, floor: 2.7, y: 0.8 }, glazing);
      // The awning, door and lamp belong to side 0 alone; the other sides get just the glazing.
      if (side) return;
      awning(model, [length, 1.4], PINK, { y: 3.6 }, { stripe: 0.8, drop: 0.5 });
      door(model, [1.4, 2.4], material(PINK), { x: -1.9 }, FRAME);
      wallLamp(model, { x: -0.8, y: 2.2, z: 0.1 });
    });
    drawGlassRoof(model);
    drawBlossom(model, 1.5, material(PINK, { glow: '#ff7aa0', strength: 0.7 }), { y: 6, z: DEPTH / 2 + 0.5 });
  });
  for (let row = 0; row < 2; row++) {
    // The first row stands at 0.6, the height of the wooden bench, and the second on the ground.
    // Adding the row shifts the colours, so a pot differs from the one before it.
    for (let pot = 0; pot < 5; pot++)
      drawPot(model, pot + row, { x: -0.4 + pot * 1.1, y: row ? 0 : 0.6, z: 3.1 + row });
  }
  model.box([5.6, 0.6, 1], WOOD, { x: 1.8, z: 3.1 });
  drawCart(model, { x: 4.4, z: 5.9 });
  cypress(model, { x: 5, z: -3, scale: 0.8 });
  bush(model, { x: -5.6, z: 3.6, scale: 0.7 });
}

function drawGlassRoof(model: Model): void {
  // The low edge of 3.5 is the glazing's start of 0.8 plus its floor of 2.7, so change them
  // together.
  const [half, low, high, bays] = [WIDTH / 2 + 0.3, 3.5, 6.9, 5];
  // Each pane gets its own copy with its own chance, which leaves the shared GLASS unchanged.
  const pane = () => ({ ...GLASS, chance: model.random() });
  // Five bays need six ribs, so the last pass draws bars but no pane.
  for (let rib = 0; rib <= bays; rib++) {
    const [z, next] = [(rib / bays - 0.5) * DEPTH, ((rib + 1) / bays - 0.5) * DEPTH];
    for (const side of [-1, 1]) {
      // Mirroring a pane would reverse its corner order; swapping near and far turns it back, so
      // both slopes face outwards.
      const [near, far] = side > 0 ? [next, z] : [z, next];
      if (rib < bays)
        model.quad(
          [side * half, low, near],
          [side * half, low, far],
          [0, high, far],
          [0, high, near],
          pane(),
          true,
        );
      model.bar([side * half, low, z], [0, high, z], 0.1, FRAME, 4);
    }
  }
  for (const side of [-1, 1]) {
    const z = (side * DEPTH) / 2;
    // The top corner is given twice, which makes a triangle, and the sign of side keeps both
    // gables facing outwards.
    model.quad([-side * half, low, z], [side * half, low, z], [0, high, z], [0, high, z], pane(), true);
    model.bar([side * half, low, -DEPTH / 2], [side * half, low, DEPTH / 2], 0.12, FRAME, 4);
  }
  model.bar([0, high, -DEPTH / 2], [0, high, DEPTH / 2], 0.14, FRAME, 6);
}

function drawBlossom(model: Model, radius: number, petals: Material, place: Placement): void {
  model.at(place, () => {
    for (let petal = 0; petal < 8; petal++) {
      const angle = (petal / 8) * 2 * Math.PI;
      // The roll equals the angle, so the long axis of each petal points away from the middle.
      const at = { x: radius * 0.62 * Math.cos(angle), y: radius * 0.62 * Math.sin(angle), roll: angle };
      model.ball(radius * 0.42, petals, { ...at, scale: [1.2, 0.7, 0.35] }, 2);
    }
    model.ball(
      radius * 0.32,
      material('#ffcf3f', { glow: '#ffc23c', strength: 0.9 }),
      { z: 0.15, scale: [1, 1, 0.5] },
      2,
    );
  });
}

function drawPot(model: Model, index: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.28, 0.38], 0.5, material('#c9694a'), {}, 10);
    for (let flower = 0; flower < 7; flower++) {
      const angle = flower * 2.4;
      const [x, z] = [0.3 * Math.cos(angle), 0.3 * Math.sin(angle)];
      model.ball(0.19, material('#4f9a34', { pattern: 'leaf' }), { x, y: 0.6, z }, 0);
      // The whole pot has one colour. The cart counts up to index 7 while there are six colours,
      // so the list has to be cycled.
      model.ball(
        0.17,
        material(cycle(BLOSSOMS, index)),
        { x: x * 1.1, y: 0.85 + 0.1 * (flower % 2), z: z * 1.1 },
        0,
      );
    }
  });
}

function drawCart(model: Model, place: Placement): void {
  // The turn comes after the spread, so it overrides a turn given in place.
  model.at({ ...place, turn: -0.15 }, () => {
    model.box([3.4, 0.6, 1.6], material('#3fa08a'), { y: 0.9 });
    for (const x of [-1.1, 1.1]) {
      model.ring(0.62, 0.1, WOOD, { x, y: 0.65, z: 0.9 });
      // Three crossing bars, about 60 degrees apart, make six spokes.
      for (const roll of [0, 1.05, 2.1])
        model.at({ x, y: 0.65, z: 0.9, roll }, () => model.box([1.2, 0.08, 0.08], WHITE));
    }
    // Four pots to a row; at y = 1.3 they sink 0.2 into the cart, whose top is at 1.5.
    for (let pot = 0; pot < 8; pot++)
      drawPot(model, pot, { x: -1.3 + (pot % 4) * 0.87, y: 1.3, z: pot < 4 ? -0.35 : 0.4 });
  });
}
