import { slot } from '../../core/slot.ts';
import { CUR } from '../light/light.ts';
import { drawFitted } from './fitted-pictures.ts';
import { boxOf, drawLooks, spr } from './sprite-drawing.ts';
import { scaleOf } from './sprite-sizes.ts';
import { type Look, SPR } from './sprites.ts';

type Surface = CanvasRenderingContext2D;

interface Skin {
  blend: 'color' | 'multiply';
  colour: string;
  /** How much white is laid over it, 0 to 1. */
  white: number;
}

/** What players paint their buildings and cars with. */
const SKIN = new Map<string, Skin>([
  ['skin_gold', { blend: 'color', colour: '#f5c542', white: 0 }],
  ['skin_diamond', { blend: 'color', colour: '#8fe3ff', white: 0.22 }],
  ['skin_neon', { blend: 'color', colour: '#ff2bd6', white: 0.12 }],
  ['skin_obsidian', { blend: 'multiply', colour: '#2c2c36', white: 0 }],
  ['car_gold', { blend: 'color', colour: '#f5c542', white: 0.08 }],
  ['car_chrome', { blend: 'color', colour: '#c9d3df', white: 0.25 }],
]);

/** Like `spr`, painted in a skin. */
export const sprSkin = slot(
  (surface: Surface, code: string, skin: string | null | undefined, x: number, y: number, scale = 1) => {
    const sprite = SPR.ok && skin && SPR.m.get(code);
    const day = sprite && skinCv(code, skin, 'd');
    const night = sprite && skinCv(code, skin, 'n');
    if (!sprite || !day || !night) return spr(surface, code, x, y, scale);
    const box = boxOf(sprite, code, scale * scaleOf(code));
    drawFitted(surface, day, box, x, y, (onto, sx, sy) =>
      drawLooks(onto, CUR.night, (look) =>
        onto.drawImage(look === 'd' ? day : night, sx + box.left, sy + box.top, box.width, box.height),
      ),
    );
    return true;
  },
);

const painted = new Map<string, { picture: HTMLCanvasElement; page: CanvasImageSource }>();

/** One picture in a skin, painted again when the page for its own look has arrived. */
export function skinCv(code: string, skin: string, look: Look) {
  const sprite = SPR.m.get(code);
  const colours = SKIN.get(skin);
  const page =
    sprite && (look === 'd' ? (SPR.D[sprite.p] ?? SPR.N[sprite.p]) : (SPR.N[sprite.p] ?? SPR.D[sprite.p]));
  if (!page || !colours) return undefined;
  const key = `${code} ${skin} ${look}`;
  const kept = painted.get(key);
  if (kept?.page === page) return kept.picture;
  const { x, y, w, h } = sprite;
  const picture = document.createElement('canvas');
  picture.width = w;
  picture.height = h;
  const surface = picture.getContext('2d') as Surface;
  const copy = () => surface.drawImage(page, x, y, w, h, 0, 0, w, h);
  const cover = (blend: GlobalCompositeOperation, colour: string, alpha: number) => {
    surface.globalCompositeOperation = blend;
    surface.globalAlpha = alpha;
    surface.fillStyle = colour;
    surface.fillRect(0, 0, w, h);
  };
  copy();
  cover(colours.blend, colours.colour, 1);
  cover('screen', '#fff', colours.white);
  if (skin === 'skin_neon' && look === 'n') cover('lighter', colours.colour, 0.25);
  surface.globalAlpha = 1;
  surface.globalCompositeOperation = 'destination-in';
  copy();
  painted.set(key, { picture, page });
  return picture;
}
