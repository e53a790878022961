import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { drawBody } from './body.ts';
import { drawFace } from './face.ts';
import { atHead, drawHead, drawSmile } from './head.ts';
import { type Look, scaleOf } from './look.ts';
import { poseOf } from './rest.ts';

/** A recipe for somebody without a name; the view's part tells the pose. */
export function person(look: Look) {
  return (model: Model, { code, part }: View): void => {
    if (part === 'face') {
      drawFace(model, look);
      return;
    }
    const pose = poseOf(part);
    model.lot = 0.6;
    model.at({ scale: scaleOf(look) }, () => {
      drawBody(model, look, pose);
      model.at({ y: pose.hips }, () =>
        atHead(model, () => {
          drawHead(model, look, pose.twist);
          if (code.endsWith('@hd')) drawSmile(model);
        }),
      );
    });
  };
}
