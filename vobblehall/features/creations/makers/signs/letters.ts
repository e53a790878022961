import type { Surface } from '../../../../map/shapes/paint.ts';
import { faceOf } from '../../kit/lettering.ts';

export interface Lines {
  big: string;
  small: string;
  colour: string;
  /** Where their base lines are. */
  at: readonly [big: number, small: number];
  /** How wide they may be there. */
  wide: readonly [big: number, small: number];
  glow?: boolean;
}

/** Other faces have some of them in black and white. */
export const EMOJI = '"Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", sans-serif';

const LARGEST = 64;
const SMALLEST = 24;

/** Writes what a sign says, as large as there is room. */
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
  let size = LARGEST;
  const set = () => {
    surface.font = faceOf(`900 ${size}px`);
  };
  set();
  while (size > SMALLEST && surface.measureText(big).width > wide[0]) {
    size -= 4;
    set();
  }
  surface.fillText(big, 256, at[0], wide[0]);
  surface.font = faceOf('700 26px');
  surface.fillText(small, 256, at[1], wide[1]);
  if (glow) {
    // The tube itself is nearly white.
    surface.shadowBlur = 4;
    surface.fillStyle = 'rgb(255 255 255 / 0.45)';
    surface.fillText(small, 256, at[1], wide[1]);
    surface.font = faceOf(`900 ${size}px`);
    surface.fillText(big, 256, at[0], wide[0]);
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
