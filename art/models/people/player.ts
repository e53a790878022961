import { GREY } from '../../../records/players/clothes.ts';
import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { forPortrait } from './face.ts';
import { walkingPose } from './gait.ts';
import { clothMaterial } from './limb.ts';
import { type Look, scaleOf } from './look.ts';

const grey = `#${GREY.toString(16).repeat(3)}`;

/** Grey, as the game colours all parts that are named by `mark`. */
export const CLOTH = clothMaterial(grey);

export const PLAYER: Look = {
  skin: grey,
  hair: grey,
  hairStyle: 'cropped',
  shoulders: 0.2,
  waist: 0.16,
  hips: 0.17,
  height: 1,
  top: grey,
  sleeves: 'long',
  bottom: grey,
  bottomStyle: 'trousers',
  shoes: grey,
};

/** Shops show players three times as large as the map. */
const NEAR = 3;

/** Draws in the scale of players. The origin is between their feet. */
export function onPlayer(model: Model, { code }: View, draw: () => void): void {
  const size = code.includes('_near') ? NEAR : 1;
  model.lot *= size;
  model.at({ scale: scaleOf(PLAYER) * size }, draw);
}

/** Draws clothes or a head above the hips of a standing player. */
export function aboveHips(model: Model, view: View, draw: () => void): void {
  if (view.code.endsWith('_face')) {
    forPortrait(model, draw);
    return;
  }
  model.lot = 0;
  onPlayer(model, view, () => model.at({ y: walkingPose(0).hips }, draw));
}
