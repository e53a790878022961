import type { Surface } from '../../../../map/shapes/paint.ts';
import { fontOf } from '../../kit/lettering.ts';
import { splitInTwo } from '../../kit/shortening.ts';

export interface Lines {
  big: string;
  small: string;
  colour: string;
  /** The vertical positions of the baselines. */
  at: readonly [big: number, small: number];
  /** The maximum widths. */
  wide: readonly [big: number, small: number];
  glow?: boolean;
}

/** Other fonts have some emojis in black and white. */
export const EMOJI = '"Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", sans-serif';

const MAX_FONT_SIZE = 64;
const MIN_FONT_SIZE = 24;
/** Below this size, the text is split into two lines. */
const MIN_ONE_LINE_SIZE = 38;

/** Writes the texts of a sign, as large as there is space. */
export function writeLines(surface: Surface, { big, small, colour, at, wide, glow }: Lines) {
  surface.save();
  surface.textAlign = 'center';
  surface.fillStyle = colour;
  Object.assign(
    surface,
    glow
      ? { shadowColor: colour, shadowBlur: 22 }
      : { shadowColor: 'rgb(30 8 30 / 0.55)', shadowBlur: 3, shadowOffsetY: 3 },
  );
  const sizeOf = (line: string, largest: number) => {
    surface.font = fontOf(`900 ${largest}px`);
    return Math.max(MIN_FONT_SIZE, Math.min(largest, (largest * wide[0]) / surface.measureText(line).width));
  };
  const onOne = sizeOf(big, MAX_FONT_SIZE);
  const lines = onOne < MIN_ONE_LINE_SIZE ? splitInTwo(big) : [big];
  const size = lines[1] ? Math.min(...lines.map((line) => sizeOf(line, MIN_ONE_LINE_SIZE))) : onOne;
  const write = () => {
    surface.font = fontOf(`900 ${size}px`);
    for (const [row, line] of lines.entries())
      surface.fillText(line, 256, at[0] + (row - (lines.length - 1) * 0.8) * size, wide[0]);
    // The slogan is never larger than the name.
    surface.font = fontOf(`700 ${Math.min(26, 0.7 * size)}px`);
    surface.fillText(small, 256, at[1], wide[1]);
  };
  write();
  if (glow) {
    // The middle of a neon tube is almost white.
    surface.shadowBlur = 4;
    surface.fillStyle = 'rgb(255 255 255 / 0.45)';
    write();
  }
  surface.restore();
}

export function drawIcon(
  surface: Surface,
  icon: string,
  size: number,
  y: number,
  shade = 'rgb(30 8 30 / 0.45)',
) {
  surface.save();
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.font = `${size}px ${EMOJI}`;
  surface.fillStyle = '#fff';
  Object.assign(surface, { shadowColor: shade, shadowBlur: 8, shadowOffsetY: 4 });
  surface.fillText(icon, 256, y);
  surface.restore();
}
