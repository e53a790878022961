import type { View } from '../../catalogue.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { drawTorso } from './body.ts';
import { drawFeatures, PUSHED_BACK } from './face.ts';
import { atHead, drawHead, drawSmile } from './head.ts';
import type { HairStyle } from './look.ts';
import { aboveHips, CLOTH, PLAYER } from './player.ts';

/** In the order of the look editor. */
const HAIR: HairStyle[] = ['shaved', 'cropped', 'loose', 'spiky', 'bun', 'afro', 'mohawk'];
const RIMS = material('#23242c');

/**
 * A player's head, optionally with a hat. The view's part contains the index of the hair style, and "g" for glasses.
 */
export default function lookHead(model: Model, view: View, drawHat?: () => void): void {
  const hairStyle = HAIR[Number.parseInt(view.part, 10)] ?? 'cropped';
  const isFace = view.code.endsWith('_face');
  aboveHips(model, view, () => {
    if (hairStyle === 'loose') {
      drawTorso(model, PLAYER);
      for (const mark of model.marks) mark.name = 'cover';
    }
    atHead(model, () => {
      drawHead(model, { ...PLAYER, hairStyle }, 0, Boolean(drawHat));
      if (view.code.endsWith('@hd')) drawSmile(model);
      if (isFace) drawFeatures(model);
      if (view.part.endsWith('g')) drawGlasses(model);
      model.mark('');
      if (drawHat && isFace) model.at(PUSHED_BACK, drawHat);
      else drawHat?.();
    });
  });
}

function drawGlasses(model: Model): void {
  for (const side of [-1, 1]) {
    const lens = { x: 0.137, y: 0.012, z: side * 0.058 };
    model.mark('');
    model.ball(0.05, RIMS, { ...lens, scale: [0.3, 0.86, 1] });
    model.bar([0.13, 0.03, side * 0.1], [0, 0.03, side * 0.14], 0.011, RIMS);
    model.mark('lens');
    model.ball(0.039, CLOTH, { ...lens, x: 0.145, scale: [0.3, 0.84, 1] });
  }
}
