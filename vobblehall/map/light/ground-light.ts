import { blend, type Rgb } from './colours.ts';
import { CUR } from './light.ts';

/** The layer that darkens the ground at night. */
type Night = readonly [colour: Rgb, thickness: number];

const DARK: Night = [[6, 10, 32], 0.66];
/** For snow, and for land with few lamps, where players build in the evening. */
export const MOONLIT: Night = [[18, 42, 96], 0.6];
const DUSK: Rgb = [70, 36, 110];

function nightShade() {
  return CUR.w === 'snow' ? MOONLIT : DARK;
}

/** The layers above the ground: one for night and dull weather, one for dusk. */
function shades([colour, thickness]: Night) {
  const { night, gray, dusk } = CUR;
  return [
    [colour, night * thickness + gray * 0.12],
    [DUSK, dusk * 0.3],
  ] as const;
}

/** Fills the current path with these layers. */
export function shadeGround(surface: CanvasRenderingContext2D, by = nightShade()) {
  for (const [colour, thickness] of shades(by)) {
    surface.fillStyle = `rgba(${colour},${thickness.toFixed(3)})`;
    surface.fill();
  }
}

/** The colour that ground has below these layers. */
export function shadedGround(colour: Rgb, by = nightShade()) {
  return shades(by).reduce((so, [shade, thickness]) => blend(so, shade, thickness), colour);
}
