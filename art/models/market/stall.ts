import type { View } from '../../catalogue.ts';
import { type Material, material, shaded, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { type Good, goods } from './goods.ts';

/** Stalls match the size of people, who are far larger than houses. */
const WIDTH = 12;
const BACK = -5;
const FRONT = 1.4;
const RIDGE = 10.4;
const EAVES = 8.4;
/** Middle and height of the counter. It stands in front of the awning, so that the goods are visible. */
export const COUNTER = 2.2;
export const COUNTER_TOP = 3.5;
const STRIPES = 9;
/** Lit by the lamps below it. */
const LIT_CLOTH = { glow: '#ffe6c8', strength: 1.1 };
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });

export interface Trade {
  readonly wood?: Material;
  /** On the counter, from left to right. */
  readonly goods: readonly Good[];
  /** On the roof, facing the street. */
  readonly drawSign?: (model: Model) => void;
  /** Objects in front of the counter and beside it. */
  readonly drawGround: (model: Model) => void;
}

/**
 * A stall under a striped awning. The view "awning" contains only every other stripe, in white. The game draws it over
 * the stall, tinted in the seller's colour.
 */
export function marketStall(model: Model, { part }: View, trade: Trade): void {
  lightStall(model);
  if (part === 'awning') {
    model.lot = 0;
    drawAwning(model, [material('#ffffff', LIT_CLOTH), undefined]);
    return;
  }
  const { wood = WOOD, drawSign, drawGround } = trade;
  model.box([14.4, 0.35, 13.6], shaded(wood, 1.25));
  for (const x of [-WIDTH / 2, WIDTH / 2]) {
    model.box([0.5, RIDGE - 0.6, 0.5], wood, { x, z: BACK });
    model.box([0.5, EAVES, 0.5], wood, { x, z: FRONT });
  }
  drawCounter(model, wood, trade.goods);
  drawAwning(model, [material('#d6cdbd', { ...LIT_CLOTH, strength: 0.8 }), material('#fbf3e2', LIT_CLOTH)]);
  for (let bulb = 0; bulb < 9; bulb++)
    model.ball(0.26, BULB, { x: (bulb / 8 - 0.5) * WIDTH, y: EAVES - 1.5, z: FRONT + 0.4 }, 1);
  if (drawSign) model.at({ y: RIDGE, z: BACK - 1.2 }, () => raiseSign(model, wood, drawSign));
  drawGround(model);
}

/** High enough behind the ridge that the tinted awning doesn't cover it. */
function raiseSign(model: Model, wood: Material, drawSign: (model: Model) => void): void {
  for (const x of [-0.7, 0.7]) model.box([0.3, 3.2, 0.3], wood, { x, y: -2 });
  model.at({ y: 1.2, turn: 0.35, scale: 1.35 }, () => drawSign(model));
}

function lightStall(model: Model): void {
  for (const x of [-4, 0, 4]) model.light(8, { x, y: 6.4, z: 4.4 }, '#ffb85a', 1.5);
  for (const x of [-3, 3]) model.light(10, { x, y: 14, z: -1.5 }, '#ffd9a0', 1.7);
}

/** A counter with tilted crates, in front of a lit panel. */
function drawCounter(model: Model, wood: Material, sold: readonly Good[]): void {
  model.box([WIDTH, 6, 0.3], shaded(wood, 0.8), { y: 0.3, z: BACK });
  model.box([WIDTH - 1, 3, 0.1], material('#ffdfa6', { glow: '#ffb652', strength: 1.5 }), {
    y: 3.4,
    z: BACK + 0.2,
  });
  model.box([WIDTH - 0.4, 2.8, 4], wood, { y: 0.3, z: COUNTER });
  model.box([WIDTH + 0.2, 0.35, 4.4], shaded(wood, 1.4), { y: 3.1, z: COUNTER });
  for (const [crate, good] of sold.entries())
    goods(model, good, { x: (crate - (sold.length - 1) / 2) * 3.8, y: COUNTER_TOP, z: COUNTER, tilt: 0.16 });
}

/** Skips stripes whose cloth is undefined. */
function drawAwning(model: Model, cloths: readonly [Material, Material | undefined]): void {
  const [back, front, half] = [BACK - 0.5, FRONT + 0.8, WIDTH / 2 + 0.6];
  const width = (2 * half) / STRIPES;
  for (let stripe = 0; stripe < STRIPES; stripe++) {
    const cloth = cloths[stripe % 2];
    if (!cloth) continue;
    const [left, right] = [-half + stripe * width, -half + (stripe + 1) * width];
    model.quad([left, EAVES, front], [right, EAVES, front], [right, RIDGE, back], [left, RIDGE, back], cloth);
    model.slab(tongue(width), 0.1, shaded(cloth, 0.94), { x: (left + right) / 2, y: EAVES, z: front });
  }
  const side = shaded(cloths[0], 0.85);
  model.quad(
    [half, EAVES - 0.8, front],
    [half, RIDGE - 0.8, back],
    [half, RIDGE, back],
    [half, EAVES, front],
    side,
  );
}

/** The rounded end of a stripe, which hangs over the edge. */
function tongue(width: number): FlatPoint[] {
  const round = Array.from({ length: 9 }, (_, corner): FlatPoint => {
    const angle = (corner / 8) * Math.PI;
    return [(-width / 2) * Math.cos(angle), -0.35 - 0.65 * Math.sin(angle)];
  });
  return [[width / 2, 0], [-width / 2, 0], ...round];
}

export function barrel(model: Model, place: Placement, wood = WOOD): void {
  model.at(place, () => {
    model.revolve(
      [
        [1.1, 0],
        [1.4, 1.1],
        [1.4, 1.7],
        [1.1, 2.8],
        [0.01, 2.7],
      ],
      wood,
      {},
      24,
    );
    for (const y of [0.5, 2.1]) model.cylinder(1.34, 0.2, material('#4a4f58'), { y }, 24);
  });
}
