import { attempt } from './attempt.ts';
import { groundKey } from './ground-key.ts';
import { type KeptPicture, renew } from './kept-picture.ts';
import { GR } from './projection.ts';
import { standingChanged } from './showing.ts';
import { distSig, ownSig } from './signatures.ts';
import { standTile } from './standing.ts';
import { TOUCH } from './touch.ts';
import { allPlots } from './view.ts';
import { worldPicture } from './world-picture.ts';

/** Of the world's middle with the forest and the tallest buildings, in world pixels. */
const PLACE = [-2900, -700, 5560, 3250] as const;
/** Pixels for each world pixel. */
const SHARPNESS = TOUCH ? 0.5 : 0.75;
/** Milliseconds a frame. */
const SLICE = 7;

let standing: KeptPicture | undefined;
let changes = 0;

export function install() {
  standingChanged.after('standing picture', () => changes++);
}

/** Everything that stands in the main city, for a view from far away. A new picture is drawn a slice a call. */
export function standCache() {
  standing ??= { shown: { key: '', kept: worldPicture(...PLACE, SHARPNESS).kept } };
  const key = [GR.r, groundKey(), ownSig(), distSig(), changes].join('|');
  return renew(standing, key, SLICE, () => {
    const { kept, surface } = worldPicture(...PLACE, SHARPNESS);
    return { kept, drawing: drawAll(surface) };
  });
}

function* drawAll(surface: CanvasRenderingContext2D) {
  for (const [x, y, , , sx, sy] of allPlots()) {
    attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy));
    if (!(y % 16)) yield;
  }
}
