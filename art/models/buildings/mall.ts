/*
 * Draws the whole shopping centre as a run of calls on the model that is passed in, and returns
 * nothing. Each callback of `model.at` works in its own local frame, so the block, its roof and
 * the rotunda can be moved by changing one placement. The walls go through `onWalls`, which hands
 * `drawShops` the length and the number of a wall. The height that `cornice` returns carries the
 * flat roof and the things on top of it, so the cornice has to come first.
 */
import { fountain, hedge, planter } from '../../kit/garden.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, DARK, GOLD, material, PAVING, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels } from '../../kit/rooftop.ts';
import { bench, parasol, paving, streetLamp } from '../../kit/street.ts';
import { glazing, prism, roundPlan, scaledPlan } from '../../kit/towers.ts';
import { palmTree, roundTree } from '../../kit/trees.ts';
import { tube } from '../../kit/tube.ts';
import { awning, cornice, onWalls, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const WALL = material('#f3e3cb', { pattern: 'slab', size: 2.2 });
const CORAL = material('#f0694e', { glow: '#ff7a55', strength: 0.2 });
const COLORS = ['#e8504a', '#2f9a8c', '#f2b632', '#4a78c8', '#c7528f'];
/**
 * GROUND is the height of the coral band between the shop fronts and the upper windows, and HEIGHT
 * is the top of the wall.
 */
const [WIDTH, DEPTH, GROUND, HEIGHT] = [26.5, 25, 5, 11];

/** Shops around a glass rotunda, with huge shopping bags on the roof. */
export default function mall(model: Model): void {
  paving(model, [31.6, 31.6], material('#d6c9b2', { pattern: 'slab', size: 1.4 }));
  // With this offset the block reaches x 11.65 and z 10.1. The rotunda centre at 8.4 and 7 lies
  // just inside that corner, so the glass bulges out of it.
  model.at({ x: -1.6, y: 0.16, z: -2.4 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawShops(model, length, side));
    const roof = cornice(model, [WIDTH, DEPTH], HEIGHT, CREAM, 1.1);
    flatRoof(model, [WIDTH + 0.8, DEPTH + 0.8], roof, CORAL, { height: 0.7, cap: WHITE });
    model.at({ y: roof + 0.1 }, () => drawRoof(model));
  });
  model.at({ x: 8.4, y: 0.16, z: 7 }, () => drawRotunda(model));
  fountain(model, { x: -8, y: 0.1, z: 13, scale: 0.75 });
  for (const [x, z] of [
    [-14.4, 14],
    [-1.6, 14.2],
    [14.4, -5],
    [14.4, -14],
  ] as const)
    palmTree(model, { x, z, scale: 0.85 });
  for (const x of [-12, -4.4]) bench(model, { x, y: 0.16, z: 14.6 });
  for (const z of [-10.5, -1.4]) streetLamp(model, { x: 14.6, z }, 4);
  for (const x of [-15, 1.6]) streetLamp(model, { x, z: 15 }, 4);
  planter(model, { x: 14.4, z: 14.4 });
}

function drawShops(model: Model, length: number, side: number): void {
  const shops = 6;
  const width = length / shops;
  model.box([length, 0.5, 0.3], CORAL, { y: GROUND });
  for (let shop = 0; shop < shops; shop++) {
    // Centres the shop in its share of the wall. On a wall of 26.5 a shop is 4.42 wide, so the
    // first centre is at -11.04 and the last at 11.04.
    const x = (shop + 0.5) * width - length / 2;
    // Shifting by two for each side gives neighbouring walls a different first colour. There are
    // six shops but five colours, so even side 0 counts past the end of the list and needs `cycle`
    // to wrap.
    const color = cycle(COLORS, shop + 2 * side);
    const front = material(color);
    // The pier stands on the left edge of its shop, so the loop puts none at the right end of the
    // wall.
    model.box([0.5, HEIGHT, 0.4], WHITE, { x: x - width / 2 });
    model.at({ x }, () => {
      model.box([width - 0.8, 0.8, 0.2], shaded(front, 0.8));
      wallWindow(
        model,
        [width - 1.2, 2.4],
        { y: 0.9 },
        { lit: 1, strength: 1.2, frame: front, frameWidth: 0.2 },
      );
      if (side < 2) awning(model, [width - 0.6, 1.7], color, { y: 4.6 }, { stripe: 0.9, drop: 0.7 });
      for (const left of [-1, 1])
        wallWindow(model, [1.5, 3.4], { x: left, y: GROUND + 1.3 }, { lit: 0.85, bars: 2, frame: WHITE });
    });
  }
  for (const x of [-10, -5, 0, 5]) model.light(8, { x, y: 2.6, z: 2.6 }, '#ffb45c', 1.3);
}

function drawRotunda(model: Model): void {
  const plan = roundPlan([6.6, 6.6], 24);
  const style = { tint: '#86c2da', pane: 1.7, lit: 1, light: WARM_LIGHT, bars: WHITE };
  // Each pair is the foot and the height of a glass tier. The slab on top is 0.5 thick, so the
  // next foot is the sum: 0.2 + 4.6 + 0.5 = 5.3, then 9.4, and finally 13.5, where the dome
  // starts. Changing one tier means moving all that is above it.
  for (const [y, height] of [
    [0.2, 4.6],
    [5.3, 3.6],
    [9.4, 3.6],
  ] as const) {
    glazing(model, plan, y, height, style);
    prism(model, scaledPlan(plan, 1.06), y + height, 0.5, y > 9 ? CORAL : WHITE);
  }
  model.at({ y: 13.5 }, () => drawGlassDome(model, 6.5));
  // An eighth of a turn points local z along the diagonal between the two fronts, so the porch
  // faces the outer corner.
  model.at({ turn: Math.PI / 4 }, () => {
    model.box([5.6, 0.5, 2.6], CORAL, { y: 4.4, z: 7 });
    for (const x of [-2.3, 2.3]) model.cylinder(0.18, 4.4, WHITE, { x, z: 8 }, 10);
    model.box([5, 0.12, 3], PAVING, { z: 7.6 });
  });
  // The angles are radians from the z axis towards x and spread the lights over the outward
  // quarter. An angle of 0.8 gives x 6.17 and z 5.99.
  for (const angle of [0.1, 0.8, 1.5])
    model.light(9, { x: 8.6 * Math.sin(angle), y: 3, z: 8.6 * Math.cos(angle) }, '#ffba66', 1.4);
}

function drawGlassDome(model: Model, radius: number): void {
  const levels = 5;
  // Level 0 is the foot with radius 6.55 at height 0, and level 5 is the crown at height 4.68. The
  // extra 0.05 keeps the crown from shrinking to a single point, so the top panes still have four
  // separate corners.
  const ring = (level: number): Point[] => {
    const angle = (level / levels) * (Math.PI / 2);
    return ringOf(16, radius * Math.cos(angle) + 0.05, radius * 0.72 * Math.sin(angle));
  };
  for (let level = 0; level < levels; level++) {
    const [low, high] = [ring(level), ring(level + 1)];
    low.forEach((corner, side) => {
      // Joins the last corner to the first. The 16 must equal the number of corners asked from
      // `ringOf`.
      const next = (side + 1) % 16;
      // One random number per pane changes both its colour and its glow, so bright panes also
      // shine more.
      const tone = 0.85 + 0.3 * model.random();
      const glass = material('#9fd6e8', { gloss: 0.7, glow: '#ffb648', strength: 1.1 * tone });
      model.quad(corner, low[next] as Point, high[next] as Point, high[side] as Point, shaded(glass, tone));
      model.bar(corner, high[side] as Point, 0.09, WHITE, 5);
      model.bar(corner, low[next] as Point, 0.09, WHITE, 5);
    });
  }
  // The foot at 4.55 is a little below the crown at 4.68, so the spire closes the small hole
  // there.
  model.cylinder([0.9, 0.1], 1.6, GOLD, { y: radius * 0.7 }, 12);
}

function drawRoof(model: Model): void {
  drawBag(model, '#ef4f6e', { x: -2.4, z: -6.2, turn: 0.35, scale: 1.25 });
  drawBag(model, '#2fa394', { x: -8, z: -1.4, turn: 0.75 });
  drawBag(model, '#f7be36', { x: 4.2, z: -8.4, turn: 0.15, scale: 0.9 });
  for (const x of [-10.6, -8.2]) airConditioner(model, { x, z: -9.8 });
  solarPanels(model, 4, { x: 6.8, z: -4.4 });
  model.box([9.4, 0.14, 5], material('#b98050', { pattern: 'plank', size: 0.5 }), { x: -5.6, z: 8.6 });
  // The rounded indices are 0, 3 and 6, and the last wraps to 1, so the three parasols differ in
  // colour.
  for (const x of [-9, -5.8, -2.6]) parasol(model, cycle(COLORS, Math.round(x + 9)), { x, y: 0.1, z: 8.6 });
  hedge(model, [-11.6, 11.4], [-0.6, 11.4], 0.8, 0.8);
  roundTree(model, { x: -11, z: 5, scale: 0.6 });
  roundTree(model, { x: 10.6, z: -10, scale: 0.6 });
  model.light(8, { x: -5.6, y: 2.6, z: 8 }, '#ffb95e', 1.2);
}

function drawBag(model: Model, color: string, place: Placement): void {
  const [width, height, depth] = [4.4, 5.2, 2.4];
  const paper = material(color, { glow: color, strength: 0.4 });
  model.at(place, () => {
    model.box([width, height, depth], paper);
    model.box([width - 0.4, 0.1, depth - 0.4], DARK, { y: height });
    // The band is 0.06 larger than the bag, which keeps its faces from lying in the same plane as
    // the paper and flickering.
    model.box([width + 0.06, 0.8, depth + 0.06], WHITE, { y: 0.7 });
    // A ball squashed to a tenth of its depth makes a round label. Just the faces towards z and x
    // get one.
    model.ball(0.95, WHITE, { y: 3.2, z: depth / 2, scale: [1, 1, 0.1] }, 2);
    model.ball(0.95, WHITE, { x: width / 2, y: 3.2, scale: [0.1, 1, 1] }, 2);
    for (const z of [-depth / 2 + 0.1, depth / 2 - 0.1])
      tube(
        model,
        [
          [-1.1, height, z],
          [-0.9, height + 1.6, z],
          [0.9, height + 1.6, z],
          [1.1, height, z],
        ],
        0.17,
        STEEL,
      );
  });
}
