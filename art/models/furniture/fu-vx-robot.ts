/*
 * Assembles a one-wheeled butler from the floor up: wheel and fork, a turned chest with a coat
 * over it, shirt and bow tie, then head and arms. The front is towards positive x, and the tray
 * side is positive z. The body and arms are placed in the room's own measures, while the head and
 * the things on the tray have local frames and can be moved as groups. Joint positions are written
 * out again in each bar and ball that meets there, so they have to be changed together.
 */
import { inRoom } from '../../kit/furnish.ts';
import { BLACK, GOLD, material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const SILVER = material('#cdd6e0', { gloss: 0.9 });
const COAT = material('#2b3040', { gloss: 0.25 });
const JOINT = material('#6b7482', { gloss: 0.5 });
const TIE = material('#d8343c');
const EYE = material('#4fe3ff', { glow: '#4fe3ff', strength: 2 });

/** A butler on one wheel, with a tray, a towel and a bow tie. */
export default function robot(model: Model): void {
  inRoom(model, () => {
    drawWheel(model);
    const chest: FlatPoint[] = [
      [0.09, 0.4],
      [0.17, 0.46],
      [0.24, 0.72],
      [0.245, 0.9],
      [0.19, 1.0],
      [0.07, 1.04],
    ];
    model.revolve(chest, SILVER, {}, 40);
    // The coat is the chest profile made 4 percent wider, which keeps it just outside the metal.
    // Dropping the first point leaves the silver bottom uncovered between 0.4 and 0.46.
    const coat = chest.slice(1).map(([radius, y]): FlatPoint => [radius * 1.04, y]);
    model.revolve(coat, COAT, {}, 40);
    for (const side of [-1, 1])
      model.cushion([0.05, 0.3, 0.12], COAT, { x: -0.2, y: 0.3, z: side * 0.075, roll: -0.12 }, 0.02);
    // A shirt front with buttons.
    model.ball(0.16, WHITE, { x: 0.15, y: 0.81, scale: [0.75, 1.2, 0.72] }, 3);
    // The buttons follow the bulge of the shirt, whose middle is at 0.81. The one at 0.68 moves
    // back to x = 0.242, the one at 0.77 just to 0.26.
    for (const y of [0.68, 0.77, 0.86])
      model.ball(0.016, BLACK, { x: 0.268 - Math.abs(y - 0.81) * 0.2, y }, 1);
    for (const side of [-1, 1])
      model.ball(0.055, TIE, { x: 0.215, y: 0.985, z: side * 0.055, scale: [0.5, 0.8, 1.1] }, 2);
    model.ball(0.026, shaded(TIE, 0.7), { x: 0.235, y: 0.985 }, 1);
    drawHead(model);
    drawArms(model);
  });
}

function drawWheel(model: Model): void {
  model.ring(0.15, 0.05, BLACK, { y: 0.2 });
  // A cylinder grows from its base, so after the quarter tilt it has to start at minus half its
  // length to be centred on the wheel: -0.03 for a length of 0.06, and -0.045 for the hub.
  model.at({ y: 0.2, z: -0.03, tilt: Math.PI / 2 }, () => model.cylinder(0.13, 0.06, SILVER, {}, 28));
  model.at({ y: 0.2, z: -0.045, tilt: Math.PI / 2 }, () => model.cylinder(0.045, 0.09, GOLD, {}, 16));
  for (const side of [-1, 1]) model.bar([0, 0.2, side * 0.075], [0, 0.46, side * 0.06], 0.025, JOINT, 8);
}

function drawHead(model: Model): void {
  model.cylinder(0.055, 0.08, JOINT, { y: 1.02 }, 16);
  model.at({ y: 1.1 }, () => {
    model.cushion([0.32, 0.27, 0.36], SILVER, {}, 0.1);
    model.cushion([0.04, 0.16, 0.28], BLACK, { x: 0.15, y: 0.07 }, 0.06);
    for (const side of [-1, 1]) {
      model.ball(0.036, EYE, { x: 0.168, y: 0.165, z: side * 0.07, scale: [0.5, 1, 1] }, 2);
      // The tilt takes the sign of the side, so both ears grow outwards from the head.
      model.at({ y: 0.135, z: side * 0.18, tilt: (side * Math.PI) / 2 }, () =>
        model.cylinder(0.06, 0.035, GOLD, {}, 16),
      );
    }
    // The squared term raises the outer lights by 0.02, which bends the row into a smile.
    for (let part = -2; part <= 2; part++)
      model.ball(0.009, EYE, { x: 0.17, y: 0.095 + 0.005 * part * part, z: part * 0.02 }, 1);
    model.bar([0, 0.26, 0], [0, 0.37, 0], 0.01, JOINT, 6);
    model.ball(0.03, material('#ff5a4a', { gloss: 0.6 }), { y: 0.39 }, 2);
  });
}

function drawArms(model: Model): void {
  for (const side of [-1, 1]) model.ball(0.065, JOINT, { y: 0.9, z: side * 0.26 }, 2);
  // The right arm carries a tray, the left one a towel.
  model.bar([0, 0.9, 0.27], [0.08, 0.7, 0.35], 0.035, SILVER, 12);
  model.ball(0.045, JOINT, { x: 0.08, y: 0.7, z: 0.35 }, 2);
  model.bar([0.08, 0.7, 0.35], [0.27, 0.86, 0.28], 0.032, SILVER, 12);
  model.cylinder([0.05, 0.07], 0.03, JOINT, { x: 0.28, y: 0.87, z: 0.27 }, 12);
  // Height 0 is the underside of the tray. The tray is 0.018 thick, so the bottle and the glasses
  // start at that height, and the bottle's neck begins at 0.018 + 0.13 = 0.148, where its body
  // ends.
  model.at({ x: 0.28, y: 0.9, z: 0.27 }, () => {
    model.cylinder([0.17, 0.185], 0.018, shaded(GOLD, 1.1), {}, 32);
    model.cylinder(
      [0.036, 0.034],
      0.13,
      material('#2f7a4a', { gloss: 0.8 }),
      { x: -0.05, y: 0.018, z: 0.04 },
      14,
    );
    model.cylinder(
      [0.03, 0.014],
      0.07,
      material('#2f7a4a', { gloss: 0.8 }),
      { x: -0.05, y: 0.148, z: 0.04 },
      12,
    );
    model.box([0.055, 0.05, 0.055], CREAM_LABEL, { x: -0.048, y: 0.055, z: 0.042 });
    for (const [x, z] of [
      [0.07, 0.05],
      [0.05, -0.08],
    ] as const) {
      model.cylinder(0.03, 0.008, GLASS, { x, y: 0.018, z }, 12);
      model.cylinder(0.007, 0.06, GLASS, { x, y: 0.02, z }, 6);
      // The bowl starts at 0.075, slightly below the stem's end at 0.08, so the two are joined.
      model.cylinder([0.018, 0.034], 0.06, material('#ffd36a', { gloss: 0.7 }), { x, y: 0.075, z }, 12);
    }
  });
  model.bar([0, 0.9, -0.27], [0.05, 0.68, -0.34], 0.035, SILVER, 12);
  model.ball(0.045, JOINT, { x: 0.05, y: 0.68, z: -0.34 }, 2);
  model.bar([0.05, 0.68, -0.34], [0.28, 0.7, -0.22], 0.032, SILVER, 12);
  model.ball(0.045, JOINT, { x: 0.29, y: 0.7, z: -0.21 }, 2);
  model.cushion([0.1, 0.24, 0.1], WHITE, { x: 0.17, y: 0.5, z: -0.27, turn: 0.45 }, 0.02);
  // The stripe is 0.005 wider than the towel, so it shows on all four sides.
  model.box([0.105, 0.02, 0.105], material('#d8343c'), { x: 0.17, y: 0.53, z: -0.27, turn: 0.45 });
}

/**
 * These two are declared below the functions that use them. That works as long as the model is
 * drawn after the module has finished loading.
 */
const GLASS = material('#e4f6fb', { gloss: 0.9 });
const CREAM_LABEL = material('#fff2d0');
