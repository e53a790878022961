import { XLOTS } from '../../../../../records/far-maps/layout.ts';
import { litc } from '../../../../map/light/colours.ts';
import { type Point, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { ZEZO } from '../../../../map/state.ts';
import { isSeen, type View } from '../../../../map/view/view.ts';
import { middleOf } from '../buildings.ts';
import { xP } from '../places.ts';
import { xOwn } from '../state.ts';
import { HUTS } from './places.ts';

const PUFFS = 7;
/** Seconds until a puff is gone. */
const LASTS = 6;
/** From further away nobody sees it. */
const CLOSE = 0.35;
/** From the middle of a house to the end of its chimney, in world pixels. */
const CHIMNEYS = new Map<string, Point>([
  ['chalet', [26, -77]],
  ['lodge', [39, -70]],
]);
const HUT: Point = [-2, -36];

/** Smoke over all houses with a chimney. */
export function drawSmoke(surface: Surface, view: View) {
  if (ZEZO.lq || view.zoom < CLOSE) return;
  for (const [u, v] of HUTS) rise(surface, view, xP(u, v), HUT, 0.7);
  for (const lot of XLOTS) {
    const chimney = CHIMNEYS.get(xOwn('snow', lot.slot)?.code ?? '');
    if (chimney) rise(surface, view, xP(...middleOf(lot)), chimney, 1);
  }
}

function rise(surface: Surface, view: View, [x, y]: Point, [aside, up]: Point, size: number) {
  if (!isSeen(view, x, y)) return;
  for (let puff = 0; puff < PUFFS; puff++) {
    const risen = (view.seconds / LASTS + puff / PUFFS + x / 700) % 1;
    const drift = 22 * risen ** 1.4 + 2 * Math.sin(5 * risen + x);
    const colour = litc([226, 232, 244], 1, 0.5 * (1 - risen) * Math.min(1, 8 * risen));
    spot(surface, colour, x + aside + size * drift, y + up - 44 * size * risen, size * (2.4 + 8 * risen));
  }
}
