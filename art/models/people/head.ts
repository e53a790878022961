import type { Material } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { drawHair } from './hair.ts';
import { clothMaterial } from './limb.ts';
import type { Look } from './look.ts';

/** A large head keeps hair and face visible at map size. */
const HEAD_SIZE = 1.2;

/** Draws with the middle of the head as the origin. Call it with the hips as the origin. */
export function atHead(model: Model, draw: () => void): void {
  model.at({ x: 0.03, y: 0.7, scale: HEAD_SIZE }, draw);
}

/** `twist` swings the hair. Hats flatten it. */
export function drawHead(model: Model, look: Look, twist: number, hasHat = false): void {
  const [skin, hair] = [clothMaterial(look.skin), clothMaterial(look.hair)];
  model.mark('skin');
  model.ball(0.14, skin, { scale: [1, 1.14, 0.94] });
  model.ball(0.024, skin, { x: 0.145, y: -0.015 }, 1);
  for (const z of [-0.052, 0.052]) {
    model.mark('');
    model.ball(0.021, clothMaterial('#2a2320'), { x: 0.117, y: 0.018, z }, 1);
    model.mark('hair');
    model.bar([0.112, 0.058, z - 0.02], [0.112, 0.058, z + 0.02], 0.012, hair, 5);
  }
  drawHair(model, look, twist, hasHat);
  if (look.beard) model.ball(0.092, hair, { x: 0.058, y: -0.105, scale: [0.95, 0.6, 1.05] });
  if (look.cap) drawCap(model, clothMaterial(look.cap));
  if (look.glasses) {
    for (const z of [-0.052, 0.052])
      model.ball(0.034, clothMaterial('#20242c'), { x: 0.122, y: 0.016, z, scale: [0.4, 0.8, 1.1] }, 1);
  }
}

/** Only visible in close-ups. `reach` is half its width. */
export function drawSmile(model: Model, reach = 0.036): void {
  const lips = clothMaterial('#8f4a3c');
  const point = (step: number): Point => {
    const z = (step / 2 - 1) * reach;
    return [0.131 - 4 * z * z, -0.066 + 9 * z * z, z];
  };
  model.mark('');
  for (let step = 0; step < 4; step++) model.bar(point(step), point(step + 1), 0.0065, lips, 6);
}

export function drawCap(model: Model, cloth: Material): void {
  model.ball(0.158, cloth, { x: -0.01, y: 0.06, scale: [1, 0.85, 0.98] });
  model.cushion([0.16, 0.025, 0.19], cloth, { x: 0.16, y: 0.075, roll: -0.12 }, 0.012);
}
