import type { Model } from '../../kit/model.ts';
import { clothMaterial, limb } from './limb.ts';
import type { HairStyle, Look } from './look.ts';

/** Draws the hair of a head at the origin. `twist` swings it. Hats flatten it. */
export function drawHair(model: Model, look: Look, twist: number, hasHat: boolean): void {
  const { hairStyle } = look;
  const hair = clothMaterial(look.hair);
  if (hairStyle === 'shaved' || (hairStyle === 'mohawk' && hasHat)) return;
  if (hasHat) model.ball(0.146, hair, { x: -0.04, y: -0.005, scale: [0.93, 0.7, 1.02] });
  else if (hairStyle === 'bald') model.ball(0.135, hair, { x: -0.045, y: -0.005, scale: [0.9, 0.5, 1.04] });
  else if (hairStyle !== 'mohawk') {
    model.ball(0.146, hair, { x: -0.055, y: 0.072 });
    model.ball(0.07, hair, { x: 0.028, y: 0.125, scale: [1.1, 0.6, 1.6] });
  }
  STYLES[hairStyle]?.(model, look, twist, hasHat);
}

type Draw = (model: Model, look: Look, twist: number, hasHat: boolean) => void;

/** Parts of a hair style besides the hair that covers the head. */
const STYLES: Partial<Record<HairStyle, Draw>> = {
  ponytail(model, look, twist) {
    const hair = clothMaterial(look.hair);
    model.ball(0.06, clothMaterial(look.bottom), { x: -0.165, y: 0.09 }, 1);
    limb(model, [-0.18, 0.09, 0], [-0.25, -0.02, twist * 0.35], [0.062, 0.068], hair);
    limb(model, [-0.25, -0.02, twist * 0.35], [-0.235, -0.19, twist * 0.9], [0.068, 0.02], hair);
  },
  bun(model, { hair }, _, hasHat) {
    if (!hasHat) model.ball(0.082, clothMaterial(hair), { x: -0.1, y: 0.21 });
  },
  long(model, { hair }, twist) {
    for (const z of [-0.1, 0, 0.1])
      limb(
        model,
        [-0.1, 0.04, z],
        [-0.115, -0.22, z * 1.25 + twist * 0.2],
        [0.08, 0.05],
        clothMaterial(hair),
      );
  },
  loose(model, { hair }) {
    for (const z of [-0.09, 0, 0.09])
      limb(model, [-0.09, 0.03, z], [-0.085, -0.25, z * 1.2], [0.085, 0.055], clothMaterial(hair));
    for (const side of [-1, 1])
      limb(
        model,
        [-0.01, 0.05, side * 0.125],
        [-0.015, -0.2, side * 0.14],
        [0.05, 0.034],
        clothMaterial(hair),
      );
  },
  curly(model, { hair }, _, hasHat) {
    for (let curl = 0; curl < 22; curl++) {
      const [angle, up] = [curl * 2.4, curl / 21];
      if (hasHat && up > 0.1) break;
      const reach = 0.17 * Math.sqrt(1 - (up * 0.95) ** 2);
      const place = {
        x: -0.05 + reach * Math.cos(angle),
        y: (hasHat ? -0.03 : 0.05) + up * 0.17,
        z: reach * Math.sin(angle),
      };
      if (place.x < 0.07 || up > 0.4) model.ball(0.062, clothMaterial(hair), place, 1);
    }
  },
  afro(model, { hair }, _, hasHat) {
    for (let curl = 0; curl < 60; curl++) {
      const [angle, up] = [curl * 2.4, curl / 59];
      if (hasHat && up > 0.25) break;
      const reach = 0.19 * Math.sqrt(1 - (up * 1.3 - 0.3) ** 2);
      const place = {
        x: -0.05 + reach * Math.cos(angle),
        y: (hasHat ? -0.09 : -0.04) + up * 0.27,
        z: reach * Math.sin(angle) * 1.05,
      };
      if (place.x < 0.04 || up > 0.55) model.ball(0.064, clothMaterial(hair), place, 1);
    }
  },
  spiky(model, { hair }, _, hasHat) {
    if (hasHat) return;
    for (let spike = 0; spike < 17; spike++) {
      const [angle, out] = [spike * 2.4, Math.sqrt(spike / 17)];
      const [x, z] = [out * Math.cos(angle), out * Math.sin(angle)];
      model.bar(
        [-0.045 + 0.1 * x, 0.17 - 0.09 * out ** 2, 0.1 * z],
        [-0.05 + 0.2 * x, 0.3 - 0.13 * out ** 2, 0.2 * z],
        [0.052, 0.004],
        clothMaterial(hair),
        6,
      );
    }
  },
  mohawk(model, { hair }) {
    for (let tuft = 0; tuft < 9; tuft++) {
      const angle = 0.75 + tuft * 0.27;
      const [x, y] = [Math.cos(angle), Math.sin(angle)];
      model.bar(
        [0.11 * x, 0.13 * y, 0],
        [0.25 * x - 0.02, 0.28 * y, 0],
        [0.042, 0.016],
        clothMaterial(hair),
        8,
      );
    }
  },
};
