import { blend, type Rgb } from './colours.ts';
import { CUR } from './light.ts';

/** What a night lays over the ground, and how thickly. */
type Night = readonly [colour: Rgb, thickness: number];

const DARK: Night = [[6, 10, 32], 0.66];
/** Snow is seen in the dark. So is land with few lamps, where players build in the evening. */
export const MOONLIT: Night = [[18, 42, 96], 0.6];
const DUSK: Rgb = [70, 36, 110];

function nightHere() {
  return CUR.w === 'snow' ? MOONLIT : DARK;
}

/** How thickly night and dull weather lie over the ground, and then dusk. */
function shades([colour, thickness]: Night) {
  const { night, gray, dusk } = CUR;
  return [
    [colour, night * thickness + gray * 0.12],
    [DUSK, dusk * 0.3],
  ] as const;
}

/** Lays night, dull weather and dusk over the current path. */
export function shadeGround(surface: CanvasRenderingContext2D, by = nightHere()) {
  for (const [colour, thickness] of shades(by)) {
    surface.fillStyle = `rgba(${colour},${thickness.toFixed(3)})`;
    surface.fill();
  }
}

/** A colour as it looks below these shades. */
export function shadedGround(colour: Rgb, by = nightHere()) {
  return shades(by).reduce((so, [shade, thickness]) => blend(so, shade, thickness), colour);
}
