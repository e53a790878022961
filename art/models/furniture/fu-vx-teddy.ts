/*
 * Builds a sitting bear from overlapping balls and thick bars: body and belly, legs and crossed
 * arms for both sides, then the head. Side is -1 or 1 and mirrors parts across z, but the forearms
 * use it for height and shade as well. The bow is drawn with the head and measured from its
 * centre, so it moves along when the head is moved.
 */
import { inRoom } from '../../kit/furnish.ts';
import { BLACK, material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const FUR = material('#9c6234', { pattern: 'rough' });
const MUZZLE = material('#e2b57e');
const BOW = material('#d8343c', { gloss: 0.3 });

/** A grumpy teddy bear with folded arms. */
export default function teddy(model: Model): void {
  inRoom(model, () => {
    model.at({ x: -0.1 }, () => {
      model.ball(0.3, FUR, { y: 0.3, scale: [0.92, 1.08, 1] }, 3);
      model.ball(0.2, shaded(MUZZLE, 0.95), { x: 0.13, y: 0.26, scale: [0.8, 1, 1] }, 3);
      for (const side of [-1, 1]) {
        drawLeg(model, side);
        model.bar([0.02, 0.48, side * 0.26], [0.26, 0.36, side * 0.22], 0.09, shaded(FUR, 0.92), 14);
        model.ball(0.095, shaded(FUR, 0.92), { x: 0.26, y: 0.36, z: side * 0.22 }, 2);
        // The forearm starts at the elbow and ends beyond the middle, on the other side. Adding
        // side * 0.035 to the height puts one paw at 0.425 and the other at 0.355, so the arms
        // cross instead of running through each other at one level. The different shades keep them
        // apart to the eye.
        model.bar(
          [0.26, 0.36, side * 0.22],
          [0.33, 0.39 + side * 0.035, -side * 0.1],
          [0.09, 0.08],
          shaded(FUR, 1.05 + side * 0.1),
          14,
        );
        model.ball(0.085, MUZZLE, { x: 0.33, y: 0.39 + side * 0.035, z: -side * 0.11 }, 2);
      }
      drawHead(model);
    });
  });
}

function drawLeg(model: Model, side: number): void {
  const foot = { x: 0.4, y: 0.13, z: side * 0.24 };
  model.bar([0.05, 0.12, side * 0.17], [0.38, 0.11, side * 0.24], [0.12, 0.105], FUR, 16);
  model.ball(0.135, FUR, { ...foot, scale: [0.7, 1.1, 0.95] }, 3);
  // The later x replaces the one from foot. The pad reaches 0.465 + 0.085 * 0.5 = 0.5075, just
  // past the foot's front at 0.4945, so it stays visible.
  model.ball(0.085, MUZZLE, { ...foot, x: 0.465, scale: [0.5, 1.1, 0.95] }, 2);
}

function drawHead(model: Model): void {
  model.at({ y: 0.78, x: 0.04 }, () => {
    model.ball(0.25, FUR, { scale: [0.96, 0.92, 1.1] }, 4);
    // The brows' inner ends are lower than the outer ones, 0.07 against 0.125, which gives the
    // angry look.
    for (const side of [-1, 1]) {
      model.ball(0.095, FUR, { x: -0.02, y: 0.2, z: side * 0.2, scale: [0.55, 1, 1] }, 2);
      model.ball(0.06, MUZZLE, { x: 0.03, y: 0.2, z: side * 0.2, scale: [0.45, 1, 1] }, 2);
      model.ball(0.036, BLACK, { x: 0.225, y: 0.045, z: side * 0.1 }, 2);
      // Angry eyebrows.
      model.bar([0.25, 0.07, side * 0.035], [0.215, 0.125, side * 0.135], 0.02, shaded(FUR, 0.3), 8);
      model.at({ x: 0.1, y: -0.25, z: side * 0.085 }, () =>
        model.ball(0.08, BOW, { x: 0.1, scale: [0.5, 0.75, 1.1] }, 2),
      );
    }
    model.ball(0.11, MUZZLE, { x: 0.2, y: -0.06, scale: [0.8, 0.78, 1.1] }, 3);
    model.ball(0.038, BLACK, { x: 0.285, y: -0.02, scale: [0.7, 0.75, 1.2] }, 2);
    // Both lines start in the middle and drop by 0.03 towards the sides, so the mouth turns down.
    for (const side of [-1, 1]) model.bar([0.295, -0.085, 0], [0.275, -0.115, side * 0.05], 0.009, BLACK, 6);
    model.ball(0.035, shaded(BOW, 0.7), { x: 0.22, y: -0.25 }, 2);
  });
}
