import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { drawBody, type drawTorso } from './body.ts';
import { drawShoulders } from './face.ts';
import type { Look } from './look.ts';
import { aboveHips, onPlayer, PLAYER } from './player.ts';
import { poseOf } from './rest.ts';
import { drawHoodie, drawShirt, drawSuit, drawTankTop } from './tops.ts';

/** In the order of the look editor. */
const TOPS: [sleeves: Look['sleeves'], draw: typeof drawTorso][] = [
  ['short', drawShirt],
  ['long', drawSuit],
  ['long', drawHoodie],
  ['none', drawTankTop],
];

/** A player without a head. The view's part contains the index of the top, and the pose. */
export default function lookBody(model: Model, view: View): void {
  const [top, pose = ''] = view.part.split(' ');
  const [sleeves, draw] = TOPS[Number(top)] ?? ['short', drawShirt];
  if (pose === 'face') {
    aboveHips(model, view, () => {
      draw(model, { ...PLAYER, sleeves });
      drawShoulders(model, { ...PLAYER, sleeves });
    });
    return;
  }
  model.lot = 0.6;
  onPlayer(model, view, () => drawBody(model, { ...PLAYER, sleeves }, poseOf(pose), draw));
}
