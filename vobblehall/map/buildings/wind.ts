import { clockSeconds } from '../clock.ts';
import { CUR } from '../light/light.ts';
import { drawItem } from '../shapes/items.ts';
import type { Surface } from '../shapes/paint.ts';
import { tree } from '../shapes/trees.ts';
import { ZEZO } from '../state.ts';
import { TOUCH } from '../view/touch.ts';

/**
 * The zoom from which trees sway. Further out, hundreds would have to be redrawn in each frame for an invisible effect.
 */
const SWAY_FROM_ZOOM = 1.5;
/** Pixels that a tree leans for each pixel of its height. */
const STRENGTHS = new Map([
  ['rain', 0.06],
  ['storm', 0.12],
]);
const BREEZE = 0.03;

let isBlowing = false;

export function hasWind() {
  return !TOUCH && !ZEZO.lq && ZEZO.zoom >= SWAY_FROM_ZOOM;
}

/** Lets trees sway while `draw` runs. All others are cached, and stand still. */
export function inTheWind<T>(draw: () => T): T {
  const previous = isBlowing;
  isBlowing = hasWind();
  try {
    return draw();
  } finally {
    isBlowing = previous;
  }
}

export function install() {
  tree.wrap('wind', (still) => (surface, x, y, kind, scale) => {
    sway(surface, x, y, (left, top) => still(surface, left, top, kind, scale));
  });
  drawItem.wrap('wind', (still) => (surface, code, x, y) => {
    if (code === 'tree') sway(surface, x, y, (left, top) => still(surface, code, left, top));
    else still(surface, code, x, y);
  });
}

/** A wave that moves across the screen. */
function sway(surface: Surface, x: number, y: number, draw: (x: number, y: number) => void) {
  if (!isBlowing) return draw(x, y);
  const strength = STRENGTHS.get(CUR.w) ?? BREEZE;
  const lean = strength * Math.sin(1.3 * clockSeconds() + 0.05 * x + 0.03 * y);
  surface.save();
  surface.transform(1, 0, -lean, 1, x, y);
  // Without a sprite, a planted tree is drawn by `tree`, which would sway again.
  isBlowing = false;
  draw(0, 0);
  isBlowing = true;
  surface.restore();
}
