import { blend, type Rgb } from './colours.ts';
import { CUR } from './light.ts';

const NIGHT: Rgb = [6, 10, 32];
/** Snow is seen in the dark. */
const SNOWY_NIGHT: Rgb = [14, 30, 84];
const DUSK: Rgb = [70, 36, 110];

/** How thickly night and dull weather lie over the ground, and then dusk. */
function shades() {
  const { night, gray, dusk, w } = CUR;
  const isSnowy = w === 'snow';
  return [
    [isSnowy ? SNOWY_NIGHT : NIGHT, night * (isSnowy ? 0.56 : 0.66) + gray * 0.12],
    [DUSK, dusk * 0.3],
  ] as const;
}

/** Lays night, dull weather and dusk over the current path. */
export function shadeGround(surface: CanvasRenderingContext2D) {
  for (const [colour, thickness] of shades()) {
    surface.fillStyle = `rgba(${colour},${thickness.toFixed(3)})`;
    surface.fill();
  }
}

/** A colour as it looks below these shades. */
export function shadedGround(colour: Rgb) {
  return shades().reduce((so, [shade, thickness]) => blend(so, shade, thickness), colour);
}
