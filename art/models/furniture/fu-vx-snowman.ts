/*
 * Stacks three snowballs in a puddle and adds face, buttons, twig arms, a scarf and a hat. The
 * front is towards positive x, and paired parts are mirrored by the sign of z. Buttons, coals and
 * scarf are placed by hand on the surfaces of the balls, so resizing a ball means moving whatever
 * sits on it.
 */
import { inRoom } from '../../kit/furnish.ts';
import { BARK, BLACK, material, shaded } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const SNOW = material('#eef6ff');
const SCARF = material('#2f6fd0');
const FRINGE = material('#e8f1ff');
const FELT = material('#33363f');

/** A snowman in a puddle. */
export default function snowman(model: Model): void {
  inRoom(model, () => {
    const puddle = material('#8fd3ee', { pattern: 'water', gloss: 0.7 });
    model.cylinder(0.4, 0.015, puddle, {}, 32);
    // This disc is 0.003 higher than the large one. With equal tops the two surfaces would flicker
    // where they overlap.
    model.cylinder(0.2, 0.018, puddle, { x: 0.22, z: 0.26 }, 24);
    // The balls sink into each other so that they look packed together. This one ends at 0.27 +
    // 0.33 * 0.9 = 0.567, while the next starts at 0.69 - 0.245 = 0.445.
    model.ball(0.33, SNOW, { y: 0.27, scale: [1, 0.9, 1] }, 4);
    model.ball(0.245, SNOW, { y: 0.69 }, 4);
    model.ball(0.185, SNOW, { y: 1.05 }, 4);
    for (const [y, x] of [
      [0.38, 0.32],
      [0.6, 0.235],
      [0.76, 0.24],
    ] as const)
      model.ball(0.028, BLACK, { x, y }, 1);
    for (const side of [-1, 1]) {
      model.ball(0.025, BLACK, { x: 0.165, y: 1.1, z: side * 0.065 }, 1);
      // The arm ends here and the three fingers start here, so they stay attached when the hand
      // moves.
      const hand = [0.1, 0.94, side * 0.48] as const;
      model.bar([0.02, 0.76, side * 0.2], hand, [0.022, 0.014], BARK, 6);
      for (const [x, y, z] of [
        [0.06, 0.1, 0.03],
        [0.02, 0.04, 0.1],
        [-0.06, 0.09, 0.05],
      ] as const)
        model.bar(hand, [hand[0] + x, hand[1] + y, hand[2] + side * z], [0.013, 0.008], BARK, 5);
    }
    for (let coal = -2; coal <= 2; coal++)
      model.ball(
        0.013,
        BLACK,
        { x: 0.172 - 0.004 * coal * coal, y: 0.975 + 0.008 * coal * coal, z: coal * 0.034 },
        1,
      );
    model.bar([0.17, 1.05, 0], [0.37, 1.03, 0.01], [0.035, 0.004], material('#ff8427'), 10);
    drawScarf(model);
    model.at({ y: 1.19, roll: 0.14 }, () => {
      model.cylinder(0.2, 0.025, FELT, {}, 28);
      model.cylinder([0.125, 0.14], 0.22, FELT, { y: 0.02 }, 28);
      // The band is just wider than the crown at this height, where the crown's radius is below
      // 0.13. The crown widens upwards, so above about 0.09 the band would vanish inside it.
      model.cylinder(0.13, 0.05, SCARF, { y: 0.03 }, 28);
    });
  });
}

function drawScarf(model: Model): void {
  model.ring(0.165, 0.055, SCARF, { y: 0.9, tilt: Math.PI / 2 });
  model.at({ x: 0.17, y: 0.88, z: 0.1, roll: 0.1, turn: -0.5 }, () => {
    model.ball(0.06, shaded(SCARF, 0.85), {}, 2);
    for (let part = 0; part < 5; part++)
      model.box([0.035, 0.066, 0.11], part % 2 ? FRINGE : SCARF, { x: 0.045, y: -0.09 - part * 0.065 });
    // The tassels reach up to -0.345 and overlap the last piece of the scarf, whose lower edge is
    // at -0.35.
    for (const z of [-0.04, 0, 0.04]) model.box([0.02, 0.045, 0.018], FRINGE, { x: 0.045, y: -0.39, z });
  });
}
