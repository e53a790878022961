import { XLOTS, XMARK } from '../../../../../records/worlds/far-maps/layout.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { newSurface, type Surface } from '../../../../map/shapes/paint.ts';
import { ZEZO } from '../../../../map/state.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { middleOf } from '../buildings.ts';
import { xP } from '../places.ts';
import { xOwn } from '../state.ts';
import { AMBER, CYAN, type Hue, PINK, VIOLET } from './places.ts';

const HUES = [PINK, CYAN, VIOLET, AMBER] as const;
/** The size of a beam, in world pixels. */
const [WIDE, LONG] = [46, 280];

/** The height of a club's sign above the ground, in world pixels. */
const CLUB_HEIGHT = 92;

const beams = new Map<string, HTMLCanvasElement>();

/** Returns a beam that widens and fades upwards. Cached by colour. */
function beamOf(colour: Hue) {
  const cached = beams.get(`${colour}`);
  if (cached) return cached;
  const surface = newSurface(32, 128);
  const light = surface.createLinearGradient(0, 128, 0, 0);
  light.addColorStop(0, `rgba(${colour},.42)`);
  light.addColorStop(0.4, `rgba(${colour},.15)`);
  light.addColorStop(1, `rgba(${colour},0)`);
  surface.fillStyle = light;
  for (const reach of [15, 10, 5]) {
    surface.beginPath();
    surface.moveTo(15, 128);
    surface.lineTo(16 - reach, 0);
    surface.lineTo(16 + reach, 0);
    surface.lineTo(17, 128);
    surface.fill();
  }
  beams.set(`${colour}`, surface.canvas);
  return surface.canvas;
}

export function drawSearchlights(surface: Surface, view: View) {
  if (ZEZO.lq) return;
  surface.globalCompositeOperation = 'lighter';
  for (const spot of [...XLOTS, ...XMARK.neon]) {
    const code = xOwn('neon', spot.slot)?.code;
    if (code !== 'club' && code !== 'arena') continue;
    const [x, y] = xP(...middleOf(spot));
    if (!isVisible(view, x, y - LONG / 2) && !isVisible(view, x, y)) continue;
    const [count, wide, up] = code === 'club' ? [3, 0, 62] : [4, 90, 70];
    for (let beam = 0; beam < count; beam++) {
      const aside = count === 1 ? 0 : (beam / (count - 1) - 0.5) * 2 * wide;
      const angle = 0.5 * Math.sin(0.7 * view.seconds + 1.9 * beam + spot.slot);
      sweep(surface, x + aside, y - up, angle, HUES[(beam + spot.slot) % HUES.length] ?? PINK);
    }
  }
  surface.globalCompositeOperation = 'source-over';
}

/** Draws a blinking neon sign above each club. */
export function drawClubSigns(surface: Surface, view: View) {
  surface.globalCompositeOperation = 'lighter';
  surface.font = '900 15px Unbounded, "Arial Black", sans-serif';
  surface.textAlign = 'center';
  for (const spot of XLOTS) {
    if (xOwn('neon', spot.slot)?.code !== 'club') continue;
    const [x, y] = xP(...middleOf(spot));
    if (!isVisible(view, x, y - CLUB_HEIGHT)) continue;
    const isLit = Math.sin(6 * view.seconds + spot.slot) > 0;
    surface.fillStyle = isLit ? '#ff5cd0' : '#7a1a5c';
    surface.fillText('CLUB', x, y - CLUB_HEIGHT);
  }
  surface.globalCompositeOperation = 'source-over';
}

function sweep(surface: Surface, x: number, y: number, angle: number, colour: Hue) {
  surface.save();
  surface.translate(x, y);
  surface.rotate(angle);
  surface.drawImage(beamOf(colour), -WIDE / 2, -LONG, WIDE, LONG);
  surface.restore();
}

/** Draws the blinking lights at the ends of the piers. */
export function drawBeacons(surface: Surface, view: View) {
  for (const pier of XMARK.neon) {
    if (pier.code !== 'marina' || !xOwn('neon', pier.slot)) continue;
    const [x, y] = xP(pier.u0 + 5.06, pier.v0);
    const strength = Math.max(0, Math.sin(1.6 * view.seconds + pier.slot)) ** 3;
    if (strength > 0.05 && isVisible(view, x, y))
      shine(surface, glowImg(255, 240, 200), strength, x, y - 33, 52, 36);
  }
}
