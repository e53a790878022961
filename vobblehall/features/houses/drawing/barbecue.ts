/*
 * Draws a burning barbecue: a flickering glow, flames and rising smoke. The motion follows from
 * `seconds` alone, with no state kept between frames, and `x` shifts its rhythm from one barbecue
 * to another.
 */
import type { Item } from '../../../../records/houses/house-design.ts';
import { glowImg, shine } from '../../../map/light/glow.ts';
import { CUR } from '../../../map/light/light.ts';
import { type Surface, spot } from '../../../map/shapes/paint.ts';

/** The height of the coals, in world pixels. */
const COALS = 19;
const PUFFS = 6;
/** Seconds until a puff of smoke is gone. */
const PUFF_SECONDS = 4.5;

export function isBarbecue([, , code]: Item) {
  return code === 'g_bbq';
}

/** Horizontal positions of the flames, in world pixels from the middle. */
const FLAMES = [-5, -1, 3, 6];

export function drawFire(surface: Surface, x: number, y: number, seconds: number) {
  const top = y - COALS;
  shine(surface, glowImg(255, 120, 30), 0.8 + 0.2 * Math.sin(6 * seconds + x), x, top, 34, 22);
  for (const [index, aside] of FLAMES.entries()) {
    // Between 2 and 8 pixels. The index gives each flame its own speed and phase.
    const height = 5 + 3 * Math.sin((9 + index) * seconds + 2 * index + x);
    spot(surface, 'rgba(255,120,24,.8)', x + aside, top - height / 2, 1.9, height / 2 + 1);
    spot(surface, 'rgba(255,226,110,.9)', x + aside, top - height / 3, 1, height / 3);
  }
  const smoke = glowImg(236, 236, 240);
  for (let puff = 0; puff < PUFFS; puff++) {
    // Runs from 0 to just below 1, then starts again. At 0 seconds and x = 0, puff 3 is at 3 / 6 =
    // 0.5.
    const risen = (seconds / PUFF_SECONDS + puff / PUFFS + Math.abs(x) / 700) % 1;
    const wide = 16 + 34 * risen;
    const drift = 16 * risen ** 1.5 + 2 * Math.sin(5 * risen + x);
    // Fades in over the first sixth of the way, then out.
    surface.globalAlpha = (1 - 0.55 * CUR.night) * (1 - risen) * Math.min(1, 6 * risen);
    surface.drawImage(smoke, x + drift - wide / 2, top - 8 - 62 * risen - wide / 2, wide, wide);
  }
  // Later drawings would otherwise inherit the last puff's transparency.
  surface.globalAlpha = 1;
}
