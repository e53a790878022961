import { star } from '../../kit/emblems.ts';
import { planter } from '../../kit/garden.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { material, PAVING, STONE, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { column } from '../../kit/street.ts';
import { cornice, door, onWalls, steps, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const GOLD = material('#f6c144', { gloss: 0.7, glow: '#ffb840', strength: 0.4 });
const REED = material('#c98d22', { gloss: 0.5, glow: '#ffa028', strength: 0.06 });
const FACE = material('#e0a52e', { gloss: 0.6, glow: '#ffa028', strength: 0.1 });
const COIN = 3;

/** Three stacks of coins, as high as towers, on an old banking hall. */
export default function cityBank(model: Model): void {
  square(model);
  model.at({ x: -3.4, z: -3.4 }, () => {
    const roof = drawHall(model);
    drawPile(model, 16, 7.6, { x: -6.2, y: roof, z: -6.2 });
    drawPile(model, 9, 6.4, { x: 8.4, y: roof, z: -7.4 });
    drawPile(model, 4, 6, { x: -7.4, y: roof, z: 8.4 });
  });
  frontGardens(model, 18.6, [10, 5.4]);
}

/** Returns the height of the roof. */
function drawHall(model: Model): number {
  const size = [33, 33] as const;
  const height = 7.4;
  steps(model, [35.4, 35.4], 4, {}, WHITE);
  model.box([size[0], height, size[1]], STONE, { y: 0.8 });
  onWalls(model, size, (length) => {
    for (let bay = 0; bay < 9; bay++) {
      const x = ((bay + 0.5) / 9 - 0.5) * length;
      if (bay === 4) door(model, [2.4, 4.8], REED, { x, y: 0.8 }, GOLD);
      else wallWindow(model, [1.7, 4.3], { x, y: 1.8 }, { lit: 0.9, bars: 2, frame: GOLD });
    }
    for (let post = 0; post <= 9; post++)
      column(model, [0.5, height], WHITE, { x: (post / 9 - 0.5) * length, y: 0.8, z: 0.9 });
    for (const x of [-11, 0, 11]) model.light(9, { x, y: 3.4, z: 3 }, '#ffbe70', 1.2);
  });
  const roof = cornice(model, [size[0] + 1.6, size[1] + 1.6], height + 0.8, WHITE, 1.2);
  flatRoof(model, [size[0] + 2.6, size[1] + 2.6], roof, WHITE, { height: 0.7, floor: PAVING });
  for (const along of [-11, -4, 3, 10]) {
    for (const [x, z] of [
      [along, 15.6],
      [15.6, along],
    ] as const) {
      planter(model, { x, y: roof, z, scale: 1.2 });
    }
  }
  return roof;
}

/** Each coin is a floor with a reeded rim over a row of windows. The stacks are slightly crooked. */
function drawPile(model: Model, coins: number, radius: number, place: Placement): void {
  model.at(place, () => {
    for (let floor = 0; floor < coins; floor++) {
      const [x, z] = [(model.random() - 0.5) * 0.9, (model.random() - 0.5) * 0.9];
      model.at({ x, y: floor * COIN, z }, () => drawCoin(model, radius));
    }
    model.at({ y: coins * COIN }, () => {
      model.ring(radius * 0.9, 0.36, GOLD, { tilt: Math.PI / 2 });
      model.ring(radius * 0.72, 0.16, GOLD, { tilt: Math.PI / 2 });
      star(model, radius * 0.56, GOLD, { tilt: -Math.PI / 2, turn: Math.PI / 4 }, 0.7);
    });
  });
}

function drawCoin(model: Model, radius: number): void {
  const [windows, rim, reeds] = [1.65, 1.3, 36];
  const rings = [0, windows].map((y) => ringOf(24, radius * 0.95, y));
  glassSkin(model, rings, () => tintedGlass(model, { tint: '#2f8f86', lit: 0.25, light: WARM_LIGHT }));
  model.cylinder(radius, rim, FACE, { y: windows }, 40);
  for (const y of [windows, windows + rim - 0.22]) model.cylinder(radius + 0.16, 0.22, GOLD, { y }, 40);
  for (let reed = 0; reed < reeds; reed++) {
    model.at({ turn: (reed / reeds) * 2 * Math.PI }, () =>
      model.box([radius * 0.075, rim - 0.3, 0.24], reed % 2 ? GOLD : REED, { y: windows + 0.15, z: radius }),
    );
  }
}
