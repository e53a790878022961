import type { View } from '../../catalogue.ts';
import type { Model } from '../../kit/model.ts';
import { drawBody } from './body.ts';
import { drawFace } from './face.ts';
import { atHead, drawHead, drawSmile } from './head.ts';
import { type Look, scaleOf } from './look.ts';
import { poseOf } from './rest.ts';

/** Creates a recipe for a person. The view's part selects the pose. */
export function person(look: Look) {
  return (model: Model, { code, part }: View): void => {
    if (part === 'face') {
      drawFace(model, look);
      return;
    }
    const pose = poseOf(part);
    const isOnStage = code.endsWith('_stage');
    model.lot = isOnStage ? 0 : 0.6;
    model.at({ scale: scaleOf(look) }, () => {
      drawBody(model, look, pose);
      model.at({ y: pose.hips }, () =>
        atHead(model, () =>
          // In profiles, they look up at the viewer.
          model.at({ roll: isOnStage ? 0.3 : 0 }, () => {
            drawHead(model, look, pose.twist);
            if (isOnStage || code.endsWith('@hd')) drawSmile(model);
          }),
        ),
      );
    });
  };
}
