import { slot } from '../../core/slot.ts';
import { CUR, DAYENV, inLight } from './light.ts';
import { scaleOf, stretchOf } from './sprite-sizes.ts';
import { type Look, SPR, sprLoad2, sprPage } from './sprites.ts';
import { ZEZO } from './state.ts';
import { TOUCH } from './touch.ts';

type Surface = CanvasRenderingContext2D;

/** Draws a picture standing on (x, y); false while there is none, so that the caller draws a shape. */
export const spr = slot((surface: Surface, code: string, x: number, y: number, scale = 1) =>
  drawSprite(surface, code, x, y, scale * scaleOf(code)),
);

function drawSprite(surface: Surface, code: string, x: number, y: number, scale: number) {
  const sprite = SPR.ok && seenSide(code);
  if (!sprite) return false;
  const day = SPR.D[sprite.p];
  const night = SPR.N[sprite.p];
  if (!day && !night) return false;
  const [across, up] = stretchOf(code);
  const width = (scale * across) / SPR.R;
  const height = (scale * up) / SPR.R;
  const { w, h, ax, ay } = sprite;
  drawLooks(surface, day && night ? nightShare() : Number(!day), (look) => {
    const page = (look === 'd' ? day : night) as CanvasImageSource;
    surface.drawImage(page, sprite.x, sprite.y, w, h, x - ax * width, y - ay * height, w * width, h * height);
  });
  return true;
}

/** The building from behind where that is asked for and has arrived, else from the front. */
function seenSide(code: string) {
  const behind = SPR.back && SPR.m.get(`${code}@b`);
  if (!behind) return SPR.m.get(code);
  sprLoad2();
  return SPR.D[behind.p] || SPR.N[behind.p] ? behind : SPR.m.get(code);
}

/** Draws by day, and the night over it as far as it has fallen. */
export function drawLooks(surface: Surface, night: number, draw: (look: Look) => void) {
  if (night < 0.97) draw('d');
  if (night <= 0.03) return;
  const { globalAlpha } = surface;
  if (night <= 0.97) surface.globalAlpha = globalAlpha * night;
  draw('n');
  surface.globalAlpha = globalAlpha;
}

/** Two pictures cost twice as much: weaker devices fade for a shorter time, the weakest not at all. */
function nightShare() {
  if (ZEZO.lq) return Number(CUR.night > 0.5);
  const margin = TOUCH ? 0.25 : 0.03;
  return Math.min(1, Math.max(0, (CUR.night - margin) / (1 - 2 * margin)));
}

/** Fills an icon with a picture, by day. While its page is missing nothing is drawn, and the picture follows later. */
export function sprIcon(surface: Surface, code: string): boolean {
  const sprite = SPR.ok && SPR.m.get(code);
  if (!sprite) return false;
  if (!SPR.D[sprite.p] && !SPR.N[sprite.p]) {
    sprPage(sprite.p, 'd').then(() => SPR.D[sprite.p] && sprIcon(surface, code));
    return false;
  }
  const { width, height } = surface.canvas;
  const [across, up] = stretchOf(code);
  const w = (sprite.w / SPR.R) * across;
  const h = (sprite.h / SPR.R) * up;
  const scale = Math.min((width - 6) / w, (height - 6) / h, code.startsWith('car_') ? 6 : 2.2);
  const x = (width - w * scale) / 2 + (sprite.ax / SPR.R) * across * scale;
  const y = (height - h * scale) / 2 + (sprite.ay / SPR.R) * up * scale;
  surface.resetTransform();
  surface.clearRect(0, 0, width, height);
  return inLight(DAYENV, () => drawSprite(surface, code, x, y, scale));
}
