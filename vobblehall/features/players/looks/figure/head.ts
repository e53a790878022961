import { shade } from '../../../../map/light/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { Body } from './body.ts';
import { HAIR, HAIR_BEHIND } from './hair.ts';
import { v4Hat } from './hats.ts';
import { fillRoundedRect, limb, oval } from './strokes.ts';

/** The middle of the head, from the soles. */
const MIDDLE = -14.05;
/** The radii of the face. */
const SIZE = [2.2, 2.35] as const;

export function drawHairBehind(surface: Surface, body: Body) {
  surface.save();
  surface.translate(0, MIDDLE);
  HAIR_BEHIND[hairOf(body)]?.(surface, body);
  surface.restore();
}

/** For all parts, the origin is the middle of the head. */
export function drawHead(surface: Surface, body: Body) {
  const { skin, extra, hat } = body;
  surface.save();
  surface.translate(0, MIDDLE);
  fillRoundedRect(surface, skin(0.78), [-0.7, 1.5], [1.4, 1.6], 0.5);
  for (const side of [-1, 1]) oval(surface, skin(side > 0 ? 0.8 : 0.95), [2.15 * side, 0.3], [0.45, 0.62]);
  drawFace(surface, body);
  HAIR[hairOf(body)]?.(surface, body);
  if (extra === 'Glasses' || extra === 'Shades') drawLenses(surface, extra === 'Shades');
  surface.restore();
  v4Hat(surface, 0, -0.4, hat);
}

/** Under a hat, buns and spikes are flattened, and a mohawk is hidden. */
const UNDER_HATS: Record<Body['hairStyle'], Body['hairStyle']> = {
  Bald: 'Bald',
  Short: 'Short',
  Long: 'Long',
  Spiky: 'Short',
  Bun: 'Short',
  Afro: 'Afro',
  Mohawk: 'Bald',
};

function hairOf({ hat, hairStyle }: Body) {
  return hat ? UNDER_HATS[hairStyle] : hairStyle;
}

function drawFace(surface: Surface, { skin, hair, hairStyle, isNear }: Body) {
  const light = surface.createRadialGradient(-0.9, -0.9, 0.3, 0, 0, 2.5);
  light.addColorStop(0, skin(1.1));
  light.addColorStop(0.6, skin(1));
  light.addColorStop(1, skin(0.8));
  oval(surface, light, [0, 0], SIZE);
  for (const x of [-0.92, 0.88]) {
    oval(surface, '#1f1a20', [x, 0.2], [0.34, 0.44]);
    if (isNear) oval(surface, '#fff', [x + 0.11, 0.04], [0.12, 0.13]);
    if (hairStyle !== 'Bald') limb(surface, hair(0.8), 0.2, [x - 0.34, -0.52], [x, -0.64], [x + 0.34, -0.52]);
  }
  if (isNear) for (const x of [-1.5, 1.45]) oval(surface, 'rgba(240,100,110,.3)', [x, 0.92], [0.46, 0.28]);
  oval(surface, skin(0.84), [0, 0.62], [0.27, 0.18]);
  surface.strokeStyle = shade('#7a3b2a', 1);
  surface.lineWidth = isNear ? 0.2 : 0.3;
  surface.lineCap = 'round';
  surface.beginPath();
  surface.arc(0, 0.85, 0.62, 0.45, Math.PI - 0.45);
  surface.stroke();
}

function drawLenses(surface: Surface, areDark: boolean) {
  surface.strokeStyle = '#23242c';
  surface.lineWidth = 0.22;
  for (const x of [-0.95, 0.9]) {
    oval(surface, areDark ? '#15161c' : 'rgba(205,232,250,.38)', [x, 0.2], [0.8, 0.66]);
    surface.stroke();
    if (areDark) oval(surface, 'rgba(255,255,255,.4)', [x - 0.25, -0.05], [0.24, 0.13]);
  }
  limb(surface, '#23242c', 0.22, [-0.18, 0.1], [0.14, 0.1]);
  for (const side of [-1, 1]) limb(surface, '#23242c', 0.2, [1.7 * side, 0.05], [2.15 * side, -0.1]);
}
