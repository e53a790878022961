import type { AvatarLook } from '../../../../../records/looks.ts';
import type { Avatar } from '../../../../../records/town.ts';
import { shade } from '../../../../map/light/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { type Body, bodyOf } from './body.ts';
import { v4Hat } from './hats.ts';
import { drawHead } from './head.ts';
import { limb, oval, rounded } from './strokes.ts';
import { drawTorso } from './torso.ts';

/**
 * Draws a player's figure, 20 world pixels tall, with its feet on (x, y) and so many radians through a stride, in the
 * light of the moment. Of what the player wears only the hat is drawn over the look. `big` is for whoever is seen
 * from near.
 */
export function lookDraw(
  surface: Surface,
  x: number,
  y: number,
  phase: number,
  look: AvatarLook | null = {},
  worn: Avatar | null = {},
  big = false,
) {
  const body = bodyOf(look ?? {}, phase, big);
  surface.save();
  surface.translate(x, y);
  surface.scale(0.88, 1.2);
  drawShadow(surface);
  if (body.extra === 'Backpack') drawBackpack(surface);
  drawBackArm(surface, body);
  drawLegs(surface, body);
  drawTorso(surface, body);
  drawFrontArm(surface, body);
  drawHead(surface, body);
  v4Hat(surface, 0, -0.4, worn?.hat);
  surface.restore();
}

function drawShadow(surface: Surface) {
  const fade = surface.createRadialGradient(0, 0, 0, 0, 0, 4.2);
  fade.addColorStop(0, 'rgba(0,0,0,.32)');
  fade.addColorStop(1, 'rgba(0,0,0,0)');
  oval(surface, fade, [0, 0], [4.2, 1.8]);
}

function drawBackpack(surface: Surface) {
  rounded(surface, shade('#7a5233', 0.8), [1.4, -11.4], [2.6, 5.2], 1);
  rounded(surface, shade('#8a5e3b', 1), [1.6, -11.2], [1.4, 4.6], 0.8);
}

function drawBackArm(surface: Surface, { sleeve, skin, swing }: Body) {
  const hand = [2.6 - 1.4 * swing, -6.5] as const;
  limb(surface, sleeve(0.72), 1.25, [2.3, -10.6], [2.5 - 1.2 * swing, -6.9]);
  limb(surface, skin(0.75), 1.3, [2.5 - 1.2 * swing, -6.9], hand);
}

function drawFrontArm(surface: Surface, { sleeve, skin, swing }: Body) {
  const hand = [-2.55 + 1.4 * swing, -6.45] as const;
  limb(surface, sleeve(1), 1.3, [-2.35, -10.6], [-2.5 + 1.2 * swing, -6.9]);
  limb(surface, skin(1), 1.35, [-2.5 + 1.2 * swing, -6.9], hand);
}

function drawLegs(surface: Surface, { trousers, shoes, swing }: Body) {
  const step = 0.55 * 1.9 * swing;
  limb(surface, trousers(0.72), 1.75, [0.9, -5.4], [0.9 - step, -1.1]);
  limb(surface, trousers(1), 1.75, [-0.9, -5.4], [-0.9 + step, -1.1]);
  oval(surface, shoes(0.8), [1.2 - step, -0.75], [1.25, 0.75]);
  oval(surface, shoes(1.05), [-0.6 + step, -0.75], [1.3, 0.8]);
}
