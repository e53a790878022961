/*
 * Builds a rocket from two turned profiles, with rings, a nozzle, three fins and two rows of
 * portholes, and puts a button on a post beside it. The rocket is drawn around its own axis and
 * moved as a whole, so fins and portholes need just a turn and a distance from that axis. Those
 * distances are copied from the hull profile by hand and do not follow it when it changes.
 */
import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const SHELL = material('#faf7ef', { gloss: 0.6 });
const BLUE = material('#2d62c4', { gloss: 0.6 });
const ORANGE = material('#ff7a2a', { gloss: 0.5 });
/**
 * Pairs of radius and height, from the bottom up. The nose starts where the hull ends, at 1.5, but
 * is 0.005 wider there. The steel ring at that height covers the seam.
 */
const HULL: FlatPoint[] = [
  [0.13, 0.3],
  [0.19, 0.42],
  [0.245, 0.68],
  [0.25, 0.95],
  [0.21, 1.28],
  [0.15, 1.5],
];
const NOSE: FlatPoint[] = [
  [0.155, 1.5],
  [0.1, 1.64],
  [0.045, 1.76],
  [0.001, 1.84],
];

/** A round rocket on three fins, with a launch button beside it. */
export default function rocket(model: Model): void {
  inRoom(model, () => {
    model.at({ x: -0.06, z: -0.06 }, () => {
      model.revolve(HULL, SHELL, {}, 48);
      model.revolve(NOSE, ORANGE, {}, 48);
      model.ball(0.022, STEEL, { y: 1.85 }, 1);
      model.ring(0.152, 0.016, shaded(STEEL, 1.1), { y: 1.5, tilt: Math.PI / 2 });
      model.ring(0.246, 0.014, BLUE, { y: 0.74, tilt: Math.PI / 2 });
      model.ring(0.248, 0.014, BLUE, { y: 0.8, tilt: Math.PI / 2 });
      // The nozzle's narrow upper end reaches 0.31 and so goes a little way into the hull, which
      // begins at 0.3.
      model.cylinder([0.15, 0.09], 0.13, DARK, { y: 0.18 }, 24);
      for (let fin = 0; fin < 3; fin++)
        model.at({ turn: Math.PI / 4 + (fin / 3) * 2 * Math.PI + Math.PI / 3 }, () => drawFin(model));
      // The second number is about the hull's radius at that height. At 1.18, between the profile
      // points at 0.95 and 1.28, the radius is 0.222.
      for (const [y, out, size] of [
        [1.18, 0.222, 0.085],
        [0.95, 0.247, 0.055],
      ] as const)
        for (const turn of [-0.25, Math.PI * 0.5 + 0.25, Math.PI, Math.PI * 1.5])
          model.at({ y, turn: turn - Math.PI / 2 + Math.PI / 2 }, () => drawWindow(model, out, size));
    });
    drawButton(model);
  });
}

function drawFin(model: Model): void {
  // Here x is the distance from the rocket's axis. The inner edge lies inside the hull, so the fin
  // appears to grow out of it.
  const outline: FlatPoint[] = [
    [0.16, 0.72],
    [0.3, 0.56],
    [0.4, 0.3],
    [0.42, 0],
    [0.35, 0],
    [0.28, 0.2],
    [0.12, 0.36],
  ];
  model.slab(outline, 0.045, BLUE, {}, 0.012);
  model.cylinder(0.045, 0.02, DARK, { x: 0.385 }, 12);
}

function drawWindow(model: Model, out: number, size: number): void {
  // The roll points the cylinder outwards. Starting 0.03 inside the hull hides its flat back
  // against the curved wall and leaves 0.01 of the rim and 0.016 of the glass outside.
  model.at({ x: out - 0.03, roll: -Math.PI / 2 }, () => {
    model.cylinder(size, 0.04, shaded(STEEL, 1.1), {}, 24);
    model.cylinder(
      size * 0.75,
      0.046,
      material('#59c2f0', { gloss: 0.9, glow: '#ffc46a', strength: 1.6 }),
      {},
      24,
    );
    model.ball(
      size * 0.2,
      material('#ffffff'),
      { x: size * 0.3, y: 0.046, z: size * 0.25, scale: [1, 0.2, 1] },
      1,
    );
  });
}

function drawButton(model: Model): void {
  model.at({ x: 0.29, z: 0.29 }, () => {
    model.cylinder([0.1, 0.08], 0.03, DARK, {}, 20);
    model.cylinder(0.035, 0.36, STEEL, {}, 12);
    model.at({ y: 0.36 }, () => {
      for (let stripe = 0; stripe < 8; stripe++) {
        const tone = cycle([material('#ffd02e'), DARK], stripe);
        // Eight stripes of 0.024 lie edge to edge with centres from -0.084 to 0.084, so the block
        // is centred on the post.
        model.box([0.024, 0.07, 0.19], tone, { x: -0.084 + stripe * 0.024 });
      }
      model.cylinder(0.065, 0.025, shaded(STEEL, 0.8), { y: 0.07 }, 24);
      model.cylinder([0.055, 0.048], 0.045, material('#f0262c', { gloss: 0.8 }), { y: 0.08 }, 24);
    });
  });
}
