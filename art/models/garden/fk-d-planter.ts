/*
 * Two pots share one profile scaled by radius and height, and each is then planted at its own
 * spot. The plants repeat the pot's position as plain numbers, so moving a pot means changing
 * those as well.
 */
import { inGarden } from '../../kit/furnish.ts';
import { material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { crown, GOLDEN_ANGLE } from '../../kit/trees.ts';

const CLAY = material('#d07a4c');
const BOX = material('#4a9238', { pattern: 'leaf', size: 0.5 });
const LAVENDER = material('#9a7be0');

/** A clipped ball and a bowl of lavender in clay pots. */
export default function pots(model: Model): void {
  inGarden(model, 0.9, () => {
    drawPot(model, 0.27, 0.42, { x: -0.12, z: -0.34 });
    // The trunk ends at 0.7, inside the crown, whose lower edge is at 0.92 - 0.33 = 0.59.
    model.cylinder(0.035, 0.3, material('#7b5230'), { x: -0.12, y: 0.4, z: -0.34 }, 7);
    crown(model, [[-0.12, 0.92, -0.34, 0.33]], BOX, { leaf: 0.075, leaves: 1400 });
    drawPot(model, 0.3, 0.28, { x: 0.16, z: 0.38 });
    for (let stalk = 0; stalk < 44; stalk++) {
      const angle = stalk * GOLDEN_ANGLE;
      // The square root keeps the stalks equally dense over the disc. Stalk 11 of 44 lands at half
      // the radius, which encloses a quarter of the area.
      const out = Math.sqrt(stalk / 44);
      const [x, z] = [0.16 + 0.2 * out * Math.cos(angle), 0.38 + 0.2 * out * Math.sin(angle)];
      // The lean grows with the distance from the centre, so middle stalks stand upright and outer
      // ones spread past the rim.
      const [tipX, tipZ] = [x + 0.16 * out * Math.cos(angle), z + 0.16 * out * Math.sin(angle)];
      const height = 0.62 - 0.12 * out + 0.06 * model.random();
      model.bar([x, 0.26, z], [tipX, height, tipZ], 0.008, shaded(BOX, 1.2), 4);
      const blossom = shaded(LAVENDER, 0.8 + 0.5 * model.random());
      model.ball(0.032, blossom, { x: tipX, y: height, z: tipZ, scale: [0.8, 1.9, 0.8] }, 0);
    }
  });
}

function drawPot(model: Model, radius: number, height: number, place: { x: number; z: number }): void {
  // The profile climbs the outside, steps out into a rim over the top fifth, and turns inwards to
  // close the pot with a flat surface at 0.86 of its height.
  model.revolve(
    [
      [radius * 0.68, 0],
      [radius * 0.92, height * 0.8],
      [radius, height * 0.8],
      [radius, height],
      [radius * 0.86, height],
      [radius * 0.8, height * 0.86],
      [0.01, height * 0.86],
    ],
    CLAY,
    place,
    24,
  );
}
