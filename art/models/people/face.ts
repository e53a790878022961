import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { drawTorso } from './body.ts';
import { atHead, drawCap, drawHead, drawSmile } from './head.ts';
import { clothMaterial, limb } from './limb.ts';
import { type Look, scaleOf } from './look.ts';

/** The position of hats in portraits, where they would otherwise cover the eyes. */
export const PUSHED_BACK = { y: 0.02, roll: 0.2 };
const PUPIL = clothMaterial('#2a2320');
const SPARKLE = material('#ffffff', { glow: '#ffffff' });
const RIMS = material('#2c2f3a');

/** Head and shoulders, for portraits. */
export function drawFace(model: Model, { cap, glasses, handbag, ...look }: Look): void {
  forPortrait(model, () => {
    drawTorso(model, look);
    drawShoulders(model, look);
    atHead(model, () => {
      drawHead(model, look, 0, Boolean(cap));
      drawFeatures(model);
      if (glasses) drawGlasses(model);
      if (cap) model.at(PUSHED_BACK, () => drawCap(model, clothMaterial(cap)));
    });
  });
}

/** Draws the upper body for a portrait. The head is in the middle, and looks up at the camera. */
export function forPortrait(model: Model, draw: () => void): void {
  model.lot = 0;
  model.at({ roll: 0.5, scale: scaleOf({ height: 1 }) }, () =>
    model.at({ turn: 0.32 }, () => model.at({ x: -0.03, y: -0.7 }, draw)),
  );
}

export function drawShoulders(model: Model, { shoulders, sleeves, top, skin }: Look): void {
  model.mark(sleeves === 'none' ? 'skin' : 'top');
  for (const side of [-1, 1]) {
    const across = side * shoulders;
    limb(model, [0, 0.42, across * 0.9], [-0.01, 0.2, across * 1.2], [0.065, 0.055], clothMaterial(top));
  }
  model.mark('skin');
  model.bar([0.02, 0.46, 0], [0.03, 0.58, 0], 0.055, clothMaterial(skin));
}

export function drawFeatures(model: Model): void {
  drawSmile(model, 0.05);
  for (const z of [-0.052, 0.052]) {
    model.ball(0.025, PUPIL, { x: 0.115, y: 0.016, z });
    model.ball(0.008, SPARKLE, { x: 0.137, y: 0.026, z: z + 0.008 }, 1);
  }
}

function drawGlasses(model: Model): void {
  for (const side of [-1, 1]) {
    model.ring(0.042, 0.007, RIMS, { x: 0.14, y: 0.012, z: side * 0.055, turn: Math.PI / 2 });
    model.bar([0.135, 0.02, side * 0.095], [0, 0.03, side * 0.14], 0.008, RIMS);
  }
  model.bar([0.145, 0.016, -0.014], [0.145, 0.016, 0.014], 0.007, RIMS);
}
