import { shaded } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import type { Pose } from './gait.ts';
import { clothMaterial, limb } from './limb.ts';
import type { Look } from './look.ts';

/** Right and left, along the z axis. */
const SIDES = [1, -1] as const;
type Side = (typeof SIDES)[number];

/** Draws a person without the head. `drawTop` replaces the shirt. */
export function drawBody(model: Model, look: Look, pose: Pose, drawTop = drawTorso): void {
  for (const side of SIDES) drawLeg(model, look, pose, side);
  model.at({ y: pose.hips }, () => {
    drawHips(model, look, pose);
    model.at({ turn: pose.twist, roll: -0.05 }, () => {
      drawTop(model, look);
      for (const side of SIDES) drawArm(model, look, pose, side);
    });
    model.mark('skin');
    model.bar([0.02, 0.46, 0], [0.03, 0.58, 0], 0.055, clothMaterial(look.skin));
  });
}

function drawLeg(model: Model, look: Look, { legs, hips }: Pose, side: Side): void {
  const { knee, ankle, sole } = legs[side === 1 ? 0 : 1];
  const bare = look.bottomStyle === 'skirt';
  const cloth = clothMaterial(bare ? look.skin : look.bottom);
  const across = side * look.hips * 0.5;
  const width = bare ? 0.062 : 0.082;
  model.mark(bare ? 'skin' : 'trousers');
  const kneePoint: Point = [knee[0], knee[1], across];
  const anklePoint: Point = [ankle[0], ankle[1], across * 0.9];
  limb(model, [0, hips, across], kneePoint, [width * 1.2, width], cloth);
  limb(model, kneePoint, anklePoint, [width, width * 0.72], cloth);
  model.mark('shoes');
  model.at({ x: ankle[0], y: ankle[1], z: across * 0.9, roll: sole }, () => {
    model.cushion([0.27, 0.1, 0.115], clothMaterial(look.shoes), { x: 0.05, y: -0.065 }, 0.045);
    model.cushion([0.25, 0.035, 0.1], clothMaterial('#f4efe4'), { x: 0.05, y: -0.08 }, 0.015);
  });
}

function drawHips(model: Model, look: Look, { legs, hips }: Pose): void {
  const cloth = clothMaterial(look.bottom);
  model.mark('trousers');
  if (look.bottomStyle === 'trousers') {
    model.ball(look.hips, cloth, { y: 0.02, scale: [0.75, 0.75, 1] });
    return;
  }
  if (hips < 0.7) {
    // A skirt over the lap of a seated person.
    model.ball(look.hips, cloth, { y: 0.02, scale: [0.85, 0.75, 1] });
    model.cushion([0.42, 0.21, look.hips * 2.15], cloth, { x: 0.16, y: -0.13, roll: -0.18 }, 0.09);
    return;
  }
  const hem = look.hips + 0.085;
  const knees = Math.max(...legs.map(({ knee }) => Math.abs(knee[0])));
  const pleats: [number, number][] = [
    [hem, -0.34],
    [hem * 0.96, -0.3],
    [look.hips * 1.08, -0.02],
    [look.waist, 0.12],
  ];
  model.revolve(pleats, cloth, { scale: [Math.max(0.7, (knees * 0.95 + 0.11) / hem), 1, 1] });
}

export function drawTorso(model: Model, look: Look): void {
  const { shoulders, waist, hips } = look;
  const cloth = clothMaterial(look.top);
  const outline: [number, number][] = [
    [look.bottomStyle === 'skirt' ? waist * 0.9 : hips * 0.98, 0],
    [waist, 0.16],
    [shoulders * 0.93, 0.34],
    [shoulders * 0.9, 0.42],
    [shoulders * 0.6, 0.49],
    [0.05, 0.52],
  ];
  model.mark('top');
  model.revolve(outline, cloth, { scale: [0.64, 1, 1] });
  if (look.shirt) {
    model.cushion(
      [0.05, 0.42, 0.12],
      clothMaterial(look.shirt),
      { x: shoulders * 0.55, y: 0.06, roll: 0.03 },
      0.02,
    );
  }
  if (look.backpack) {
    const bag = clothMaterial(look.backpack);
    model.cushion([0.17, 0.4, 0.3], bag, { x: -shoulders * 0.64 - 0.08, y: 0.08 }, 0.07);
    model.cushion([0.07, 0.18, 0.22], shaded(bag, 0.75), { x: -shoulders * 0.64 - 0.18, y: 0.1 }, 0.03);
  }
  if (look.handbag) {
    const bag = clothMaterial(look.handbag);
    model.cushion([0.22, 0.17, 0.08], bag, { x: -0.02, y: -0.08, z: hips + 0.08 }, 0.03);
    model.bar([-0.02, 0.06, hips + 0.08], [0, 0.5, -shoulders * 0.45], 0.014, shaded(bag, 0.7));
  }
}

function drawArm(model: Model, look: Look, { arms }: Pose, side: Side): void {
  const { elbow, hand } = arms[side === 1 ? 0 : 1];
  const skin = clothMaterial(look.skin);
  const sleeve = clothMaterial(look.top);
  const across = side * (look.shoulders + 0.045);
  const shoulder: Point = [0, 0.43, side * look.shoulders * 0.9];
  const elbowPoint: Point = [elbow[0], shoulder[1] + elbow[1], across];
  const handPoint: Point = [hand[0], shoulder[1] + hand[1], across * 0.96];
  const width = look.shoulders * 0.28;
  model.mark(look.sleeves === 'none' ? 'skin' : 'top');
  limb(model, shoulder, elbowPoint, [width * 1.08, width * 0.85], sleeve);
  model.mark(look.sleeves === 'long' ? 'top' : 'skin');
  limb(model, elbowPoint, handPoint, [width * 0.8, width * 0.62], look.sleeves === 'long' ? sleeve : skin);
  model.mark('skin');
  model.ball(width * 0.85, skin, { x: handPoint[0], y: handPoint[1] - 0.02, z: handPoint[2] });
}
