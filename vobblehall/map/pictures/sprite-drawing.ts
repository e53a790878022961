import { slot } from '../../core/slot.ts';
import { CUR, DAYENV, inLight } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';
import { drawCached } from './cached-sprites.ts';
import { drawCutOut } from './cut-out.ts';
import { isSmall, requestFullPages } from './small-pages.ts';
import { drawSnowCover } from './snow-cover.ts';
import { scaleOf, stretchOf } from './sprite-sizes.ts';
import { type Look, missPage, SPR, type Sprite, sprLoad2, sprPage } from './sprites.ts';

/** Draws a sprite at (x, y). Returns false if it isn't loaded, so that the caller can draw a shape. */
export const spr = slot((surface: Surface, code: string, x: number, y: number, scale = 1) => {
  const sprite = SPR.ok && SPR.m.get(visibleSide(code));
  if (!sprite) return false;
  if (!hasPage(sprite)) {
    missPage(sprite.p, surface);
    return false;
  }
  const box = boxOf(sprite, code, scale * scaleOf(code));
  drawCached(surface, sprite, box, x, y, (onto, sx, sy) => drawSprite(onto, sprite, box, sx, sy));
  return true;
});

function hasPage({ p }: Sprite) {
  return Boolean(SPR.D[p] || SPR.N[p]);
}

export function hasPicture(code: string) {
  const sprite = SPR.m.get(code);
  return sprite !== undefined && hasPage(sprite);
}

/** The bounds of a sprite around its position, in world pixels. */
export function boxOf({ w, h, ax, ay }: Sprite, code: string, scale: number) {
  const [across, up] = stretchOf(code);
  const width = (scale * across) / SPR.R;
  const height = (scale * up) / SPR.R;
  return { left: -ax * width, top: -ay * height, width: w * width, height: h * height };
}

function drawSprite(
  surface: Surface,
  sprite: Sprite,
  { left, top, width, height }: ReturnType<typeof boxOf>,
  x: number,
  y: number,
) {
  const day = SPR.D[sprite.p];
  const night = SPR.N[sprite.p];
  requestDayPage(sprite);
  if (CUR !== DAYENV && isSmall(day ?? night) && surface.getTransform().d > SPR.R / 2) requestFullPages();
  drawLooks(surface, day && night ? nightShare() : Number(!day), (look) => {
    const page = (look === 'd' ? day : night) as CanvasImageSource;
    drawCutOut(surface, page, sprite, x + left, y + top, width, height);
  });
  snowOn(surface, sprite, { left, top, width, height }, x, y);
}

/** Icons always need the day picture, which the map doesn't load at night. */
export function requestDayPage({ p }: Sprite) {
  if (CUR === DAYENV) void sprPage(p, 'd');
}

/** Draws the snow on a sprite, if there is any. */
export function snowOn(
  surface: Surface,
  sprite: Pick<Sprite, 'x' | 'y' | 'w' | 'h' | 'p'>,
  { left, top, width, height }: ReturnType<typeof boxOf>,
  x: number,
  y: number,
) {
  const snow = CUR.w === 'snow' && SPR.S[sprite.p];
  if (snow) drawSnowCover(surface, snow, sprite, x + left, y + top, width, height);
}

/** The code of the building's back, if that is wanted and loaded. */
export function visibleSide(code: string) {
  const behind = SPR.back && SPR.m.get(`${code}@b`);
  if (!behind) return code;
  sprLoad2();
  return SPR.D[behind.p] || SPR.N[behind.p] ? `${code}@b` : code;
}

/** Blends from day to night. */
export function drawLooks(surface: Surface, night: number, draw: (look: Look) => void) {
  if (night < 0.97) draw('d');
  if (night <= 0.03) return;
  const { globalAlpha } = surface;
  if (night <= 0.97) surface.globalAlpha = globalAlpha * night;
  draw('n');
  surface.globalAlpha = globalAlpha;
}

/** Blending costs twice as much, so it lasts less long on weak devices. */
function nightShare() {
  if (ZEZO.lq) return Number(CUR.night > 0.5);
  const margin = TOUCH ? 0.25 : 0.03;
  return Math.min(1, Math.max(0, (CUR.night - margin) / (1 - 2 * margin)));
}

/**
 * Draws a sprite as an icon, by day. Redraws it when a missing or a better page arrives, and calls `drawn` each time.
 */
export function sprIcon(
  surface: Surface,
  code: string,
  most = code.startsWith('car_') ? 6 : 2.2,
  drawn = (_isFinal: boolean) => {},
): boolean {
  const sprite = SPR.ok && SPR.m.get(code);
  if (!sprite) return false;
  if (!hasPage(sprite)) {
    sprPage(sprite.p, 'd').then(() => SPR.D[sprite.p] && sprIcon(surface, code, most, drawn));
    return false;
  }
  const isFinal = () => Boolean(SPR.D[sprite.p]) && !isSmall(SPR.D[sprite.p]);
  const wasFinal = isFinal();
  if (!wasFinal) sprPage(sprite.p, 'd').then(() => isFinal() && sprIcon(surface, code, most, drawn));
  const { width, height } = surface.canvas;
  const small = boxOf(sprite, code, 1);
  const scale = Math.min((width - 6) / small.width, (height - 6) / small.height, most);
  const box = boxOf(sprite, code, scale);
  surface.resetTransform();
  surface.clearRect(0, 0, width, height);
  inLight(DAYENV, () =>
    drawSprite(surface, sprite, box, (width - box.width) / 2 - box.left, (height - box.height) / 2 - box.top),
  );
  drawn(wasFinal);
  return true;
}
