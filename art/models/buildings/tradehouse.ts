/*
 * Stacks round slabs made from one outline into a hall, then rings it with bays, columns and coins
 * and crowns it with a large coin between two curved arrows. Everything round the hall is placed
 * by turning about its centre and moving out along z, so RADIUS and BAYS tie the parts together.
 * The levels are plain numbers, each slab starting where the last one ends, so a change in one
 * height has to be carried upwards.
 */
import { coin } from '../../kit/emblems.ts';
import { flowerBed, planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, type Material, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { column, paving, streetLamp } from '../../kit/street.ts';
import { prism, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { roundTree } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';
import { awning, door, steps, wallWindow } from '../../kit/walls.ts';

const STONE = material('#f3ead8');
const TEAL = material('#1f8f8a', { glow: '#2fb8b0', strength: 0.3 });
const COINS = ['#ff8a2e', '#6f7cf0', '#35c08a', '#e8505a', '#4ab4f0', '#c77ae8'];
/**
 * Sets the number of bays, columns and rim coins alike. Twelve is twice the six colours in COINS,
 * so the palette goes round exactly twice without a break.
 */
const BAYS = 12;
const RADIUS = 5.7;

/** A round hall with a coin on its roof, and two arrows that circle it. */
export default function tradeHouse(model: Model): void {
  paving(model, [15.6, 15.6], material('#d2c8b6', { pattern: 'slab', size: 1.1 }));
  const plan = roundPlan([RADIUS, RADIUS], 36);
  model.at({ x: -0.8, y: 0.16, z: -0.8 }, () => {
    // Scaled by 1.16 the base reaches about 6.6. The columns stand 6.2 out with a radius of 0.3,
    // so they need 6.5 of it.
    prism(model, scaledPlan(plan, 1.16), 0, 0.6, shaded(STONE, 0.8));
    prism(model, plan, 0.6, 6, STONE);
    for (let bay = 0; bay < BAYS; bay++)
      model.at({ y: 0.6, turn: (bay / BAYS) * 2 * Math.PI }, () => drawBay(model, bay));
    prism(model, scaledPlan(plan, 1.18), 6.6, 0.8, STONE);
    prism(model, scaledPlan(plan, 1.1), 7.4, 0.6, TEAL, material('#bcb5a8', { pattern: 'rough' }));
    drawRimCoins(model, { y: 8 });
    prism(model, scaledPlan(plan, 0.5), 8, 0.9, STONE);
    drawExchange(model, { y: 8.9, turn: Math.PI / 4 });
    steps(model, [3, 1.2], 3, { z: RADIUS + 1.1 }, STONE);
  });
  roundTree(model, { x: -6.4, z: 6.2, scale: 0.5 });
  planter(model, { x: 6.7, z: 6.7, scale: 0.9 });
  flowerBed(model, [0.9, 3], { x: 7, y: 0.1, z: -5.6 }, 16);
  for (const [x, z] of [
    [3.6, 7],
    [7, 3.2],
  ] as const)
    streetLamp(model, { x, z });
}

function drawBay(model: Model, bay: number): void {
  // Half a bay's turn, 15 degrees, puts each column between two bays, clear of the door and
  // windows.
  model.at({ turn: Math.PI / BAYS }, () => column(model, [0.3, 6], WHITE, { z: RADIUS + 0.5 }));
  model.at({ z: RADIUS - 0.02 }, () => {
    if (bay === 0) door(model, [1.6, 3.2], GOLD, {}, TEAL);
    else wallWindow(model, [1.5, 2.7], { y: 0.9 }, { lit: 1, bars: 2, frame: TEAL, strength: 1.1 });
    awning(model, [2, 1], cycle(COINS, bay), { y: 4.9 }, { stripe: 0.7, drop: 0.5 });
    // Lighting only the even bays gives six lights round the hall instead of twelve.
    if (bay % 2 === 0) model.light(6, { y: 2.6, z: 2 }, '#ffb45c', 1.2);
  });
}

/** Coins of different blockchains on the edge of the roof. */
function drawRimCoins(model: Model, place: Placement): void {
  model.at(place, () => {
    for (let index = 0; index < BAYS; index++) {
      const color = cycle(COINS, index);
      const paint = material(color, { gloss: 0.6, glow: color, strength: 0.8 });
      // The outer turn picks the direction, with the half step lining each coin up with a column.
      // The inner placement then moves it out and tips it upright; its height equals its radius,
      // so it stands on the roof.
      model.at({ turn: ((index + 0.5) / BAYS) * 2 * Math.PI }, () =>
        model.at({ y: 0.95, z: RADIUS * 1.02, tilt: Math.PI / 2 }, () => {
          model.cylinder(0.95, 0.3, paint, { y: -0.15 }, 24);
          // Each disc is thicker than the one outside it and shifted down by half its own
          // thickness. The white ring and the coloured centre therefore stand 0.03 further out on
          // both faces.
          model.cylinder(0.62, 0.36, WHITE, { y: -0.18 }, 24);
          model.cylinder(0.45, 0.42, paint, { y: -0.21 }, 24);
        }),
      );
    }
  });
}

function drawExchange(model: Model, place: Placement): void {
  model.at(place, () => {
    coin(model, 1.9, { y: 1.4 });
    // The arrows circle around 3.3, which is the coin's base height of 1.4 plus its size of 1.9.
    // Change these together to keep the ring centred on the coin.
    model.at({ y: 3.3 }, () => {
      drawArrow(model, 0.25, material('#2fc4b4', { glow: '#35d8c8', strength: 0.9 }));
      drawArrow(model, 0.25 + Math.PI, material('#ff8a3a', { glow: '#ff8f3a', strength: 0.9 }));
    });
    model.box([1, 1.2, 1], TEAL);
  });
}

function drawArrow(model: Model, start: number, paint: Material): void {
  const radius = 2.95;
  const at = (angle: number): Point => [radius * Math.cos(angle), radius * Math.sin(angle), 0];
  // The sweep of 2.35 radians is less than the half turn between the two starts. The remaining
  // 0.79 leaves room for the head, which is 1.6 long and takes about 0.54 radians at this radius.
  const end = start + 2.35;
  tube(
    model,
    Array.from({ length: 9 }, (_, step) => at(start + (step / 8) * (end - start))),
    0.42,
    paint,
  );
  const [x, y] = at(end);
  // A cone points along y, and rolling it by the end angle turns that to the tangent of the
  // circle, so the head carries on in the direction of the curve.
  model.at({ x, y, roll: end }, () => model.cylinder([1.05, 0.03], 1.6, paint, {}, 20));
}
