import type { AvatarLook } from '../../../../../records/players/looks.ts';
import type { Avatar } from '../../../../../records/town.ts';
import { shade } from '../../../../map/light/colours.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { attireOf } from '../attire.ts';
import { type Body, bodyOf } from './body.ts';
import { drawHairBehind, drawHead } from './head.ts';
import { fillRoundedRect, limb, oval } from './strokes.ts';
import { drawTorso } from './torso.ts';

/**
 * Draws a player as shapes, 20 world pixels tall, with the feet at (x, y). `phase` is the position in the walking
 * animation, in radians. `worn` is drawn over the look, and `big` adds details.
 */
export function lookDraw(
  surface: Surface,
  x: number,
  y: number,
  phase: number,
  look?: AvatarLook | null,
  worn?: Avatar | null,
  big = false,
) {
  const body = bodyOf(attireOf({ ...worn, ...(look && { look }) }), phase, big);
  surface.save();
  surface.translate(x, y);
  surface.scale(0.88, 1.2);
  drawShadow(surface);
  drawHairBehind(surface, body);
  if (body.extra === 'Backpack') drawBackpack(surface);
  drawArm(surface, body, 1);
  drawLeg(surface, body, 1);
  drawLeg(surface, body, -1);
  drawTorso(surface, body);
  drawArm(surface, body, -1);
  drawHead(surface, body);
  surface.restore();
}

export function drawShadow(surface: Surface) {
  const fade = surface.createRadialGradient(0, 0, 0, 0, 0, 4.2);
  fade.addColorStop(0, 'rgba(0,0,0,.32)');
  fade.addColorStop(1, 'rgba(0,0,0,0)');
  oval(surface, fade, [0, 0], [4.2, 1.8]);
}

function drawBackpack(surface: Surface) {
  fillRoundedRect(surface, shade('#7a5233', 0.8), [1.2, -11.4], [2.8, 5.4], 1.1);
  fillRoundedRect(surface, shade('#8a5e3b', 1), [1.4, -11.1], [1.9, 4.8], 0.8);
}

/** The length of the sleeves, as a fraction of the arm. */
const SLEEVES: Record<Body['cut'], number> = { 'T-shirt': 0.42, Suit: 1, Hoodie: 1, 'Tank top': 0 };

/** The right arm is in the shade. The one in front is bent. */
function drawArm(surface: Surface, { skin, top, cut, swing }: Body, side: 1 | -1) {
  const light = side > 0 ? 0.76 : 1;
  const ahead = swing * side;
  const shoulder: Point = [2.3 * side, -10.5];
  const elbow: Point = [(2.65 - 0.1 * ahead) * side, -8.7 + 0.1 * Math.abs(ahead)];
  const hand: Point = [(2.6 - 0.7 * Math.max(0, ahead)) * side, -6.7 - 0.9 * Math.abs(ahead)];
  limb(surface, skin(light), 1.15, shoulder, elbow, hand);
  oval(surface, skin(light * 1.03), [hand[0], hand[1] + 0.2], [0.72, 0.66]);
  const sleeve = SLEEVES[cut];
  if (!sleeve) return;
  const end = sleeve < 1 ? [] : [[hand[0], hand[1] - 0.5] as const];
  limb(surface, top(light), 1.45, shoulder, elbow, ...end);
  limb(surface, top(light * 1.12), 0.35, [shoulder[0] - 0.3, shoulder[1]], [elbow[0] - 0.3, elbow[1]]);
}

/** The foot in front is drawn lower, as it is nearer. */
function drawLeg(surface: Surface, { trousers, shoes, swing }: Body, side: 1 | -1) {
  const light = side > 0 ? 0.74 : 1;
  const ahead = -swing * side;
  const [x, y] = [0.95 * side, -0.75 + 0.2 * ahead - 0.75 * Math.max(0, -ahead)];
  limb(surface, trousers(light), 1.85, [0.92 * side, -5.2], [x, y - 0.6]);
  limb(surface, trousers(light * 1.14), 0.35, [0.92 * side - 0.45, -4.6], [x - 0.45, y - 0.9]);
  oval(surface, shoes(side > 0 ? 0.8 : 1.05), [x + 0.1 * side, y], [1.1, 0.82]);
  fillRoundedRect(surface, shade('#f4efe4', light), [x + 0.1 * side - 1, y + 0.42], [2, 0.34], 0.17);
}
