import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { drawBody } from './body.ts';
import { walkingPose } from './gait.ts';
import { atHead, drawHead } from './head.ts';
import { type Look, scaleOf } from './look.ts';

/** A recipe for somebody without a name; the view's part is the walking step. */
export function person(look: Look) {
  return (model: Model, { part }: View): void => {
    const pose = walkingPose(Number(part));
    model.lot = 0.6;
    model.at({ scale: scaleOf(look) }, () => {
      drawBody(model, look, pose);
      model.at({ y: pose.hips }, () => atHead(model, () => drawHead(model, look, pose.twist)));
    });
  };
}
