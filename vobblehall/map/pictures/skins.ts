import { slot } from '../../core/slot.ts';
import { CUR } from '../light/light.ts';
import type { Surface } from '../shapes/paint.ts';
import { drawCached } from './cached-sprites.ts';
import { boundsOn } from './small-pages.ts';
import { boxOf, drawLooks, requestDayPage, snowOn, spr, visibleSide } from './sprite-drawing.ts';
import { scaleOf } from './sprite-sizes.ts';
import { type Look, SPR } from './sprites.ts';

/** Colours by skin, for brightness from black to white. */
const SKIN = new Map<string, readonly [string, string, string, string]>([
  ['skin_gold', ['#1e1204', '#a8770c', '#f5c542', '#fff1b3']],
  ['skin_diamond', ['#0a2436', '#4bb3e0', '#9fe6ff', '#ffffff']],
  ['skin_neon', ['#1a0638', '#7a2bff', '#ff2bd6', '#ffc9f4']],
  ['skin_obsidian', ['#060609', '#1b1b23', '#4a4a56', '#9a9aa8']],
  ['car_gold', ['#120b04', '#7a530a', '#ffd455', '#fff6cf']],
  ['car_chrome', ['#0c0e11', '#4d5762', '#cfd7df', '#ffffff']],
]);

/** Like `spr`, but in a skin. */
export const sprSkin = slot(
  (surface: Surface, code: string, skin: string | null | undefined, x: number, y: number, scale = 1) => {
    const side = SPR.ok && skin ? visibleSide(code) : code;
    const sprite = SPR.ok && skin && SPR.m.get(side);
    const day = sprite && skinCv(side, skin, 'd');
    const night = sprite && skinCv(side, skin, 'n');
    if (!sprite || !day || !night) return spr(surface, code, x, y, scale);
    requestDayPage(sprite);
    const box = boxOf(sprite, code, scale * scaleOf(code));
    drawCached(surface, day, box, x, y, (onto, sx, sy) => {
      drawLooks(onto, CUR.night, (look) =>
        onto.drawImage(look === 'd' ? day : night, sx + box.left, sy + box.top, box.width, box.height),
      );
      snowOn(onto, sprite, box, sx, sy);
    });
    return true;
  },
);

const painted = new Map<string, { picture: HTMLCanvasElement; page: CanvasImageSource }>();

/** Returns a picture in a skin. Cached until its atlas page is replaced. */
export function skinCv(code: string, skin: string, look: Look) {
  const sprite = SPR.m.get(code);
  const page =
    sprite && (look === 'd' ? (SPR.D[sprite.p] ?? SPR.N[sprite.p]) : (SPR.N[sprite.p] ?? SPR.D[sprite.p]));
  if (!page || !SKIN.has(skin)) return undefined;
  const key = `${code} ${skin} ${look}`;
  const cached = painted.get(key);
  if (cached?.page === page) return cached.picture;
  const { w, h } = sprite;
  const picture = document.createElement('canvas');
  Object.assign(picture, { width: w, height: h });
  const surface = picture.getContext('2d', { willReadFrequently: true }) as Surface;
  surface.drawImage(page, ...boundsOn(page, sprite), 0, 0, w, h);
  paintIn(skin, surface, look);
  painted.set(key, { picture, page });
  return picture;
}

/** Recolours everything on a surface. */
export function paintIn(skin: string, surface: Surface, look: Look) {
  const colours = SKIN.get(skin);
  if (!colours) return;
  const pixels = surface.getImageData(0, 0, surface.canvas.width, surface.canvas.height);
  paint(pixels.data, shadesOf(colours, look === 'n' && skin === 'skin_neon'), look === 'n');
  surface.putImageData(pixels, 0, 0);
}

/** The colour for each brightness from 0 to 255. Glowing skins are brighter. */
function shadesOf(colours: readonly string[], shines: boolean) {
  const stops = colours.map((hex) =>
    [1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16)),
  );
  return Uint8Array.from({ length: 3 * 256 }, (_, index) => {
    const brightness = Math.floor(index / 3) / 255;
    const place = (shines ? Math.min(1, 0.28 + brightness) : brightness) * (stops.length - 1);
    const stop = Math.min(stops.length - 2, Math.floor(place));
    const [from = 0, to = 0] = [stops[stop]?.[index % 3], stops[stop + 1]?.[index % 3]];
    return from + (to - from) * (place - stop);
  });
}

/** Skips plants, and lit windows at night. */
function paint(pixels: Uint8ClampedArray, shades: Uint8Array, isNight: boolean) {
  for (let start = 0; start < pixels.length; start += 4) {
    const [red = 0, green = 0, blue = 0] = [pixels[start], pixels[start + 1], pixels[start + 2]];
    const isPlant = green > 1.06 * red && green > 1.2 * blue;
    const isLit = isNight && red > 130 && red > 1.5 * blue;
    if (isPlant || isLit) continue;
    const shade = 3 * Math.round(0.3 * red + 0.59 * green + 0.11 * blue);
    for (let channel = 0; channel < 3; channel++) pixels[start + channel] = shades[shade + channel] ?? 0;
  }
}
