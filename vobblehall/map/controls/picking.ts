import { isRoad } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { stripAt } from '../buildings/large-buildings.ts';
import { standTile } from '../buildings/standing.ts';
import { objectsIn, type StaticObject } from '../buildings/static-objects.ts';
import { WORLDS } from '../frame/layers.ts';
import { labelAt } from '../labels/labels.ts';
import { CUR, inLight } from '../light/light.ts';
import { attempt } from '../pictures/attempt.ts';
import { scratchSurface } from '../pictures/cached-sprites.ts';
import { tree } from '../shapes/trees.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv, plotAt } from '../view/camera.ts';
import { GR, grR } from '../view/projection.ts';
import { sharpnessNow } from '../view/screen.ts';
import { plotsNear } from '../view/view.ts';
import { worldNow } from '../worlds.ts';

/** The alpha value, up to 255, from which a pixel counts. Shadows are fainter. */
const MIN_ALPHA = 128;

let probe: CanvasRenderingContext2D | undefined;
let isPicking = false;

/** Whether the player is placing something, so that a tap selects the ground. */
export const isPlacing = slot((_px: number, _py: number) => Boolean(ZEZO.moving));

/** What a tap opens instead of selecting a plot, such as the profile behind a name. */
export const openedAt = slot((px: number, py: number) =>
  isPlacing(px, py) ? undefined : labelAt(px, py)?.open,
);

/** Taps select the visible building or name, not the ground behind it. Trees and lamps let taps through. */
export function install() {
  plotAt.wrap('what is seen', (ground) => (px, py) => {
    if (isPlacing(px, py)) return ground(px, py);
    const hit = labelAt(px, py)?.plot ?? standingAt(px, py);
    return hit ? (worldNow()?.cellAt(hit.x, hit.y) ?? null) : ground(px, py);
  });
  tree.wrap('taps', (draw) => (...args) => {
    if (!isPicking) draw(...args);
  });
}

type Standing = Pick<StaticObject, 'plot' | 'draw'>;

/** Draws one pixel of each nearby object, and returns the frontmost one that is visible there. */
function standingAt(px: number, py: number): Plot | undefined {
  const canvas = cv();
  const { cam, zoom } = ZEZO;
  if (!cam || !canvas?.clientWidth) return;
  probe ??= onePixel();
  const surface = probe;
  const sharpness = sharpnessNow();
  const scale = zoom * sharpness;
  const left = Math.round(cam.x * sharpness) - Math.floor(px * sharpness);
  const top = Math.round(cam.y * sharpness) - Math.floor(py * sharpness);
  surface.setTransform(scale, 0, 0, scale, left, top);
  const isSeen = ({ plot, draw }: Standing) => {
    if (!plot) return false;
    surface.clearRect(-left / scale, -top / scale, 1 / scale, 1 / scale);
    attempt(surface, 'what a tap means', () => draw(surface));
    return (surface.getImageData(0, 0, 1, 1).data[3] ?? 0) > MIN_ALPHA;
  };
  Object.assign(GR, { r: grR(), up: true });
  isPicking = true;
  try {
    const near = standingNear(-left / scale, -top / scale);
    return inLight(WORLDS.get(ZEZO.world)?.light ?? CUR, () => near.findLast(isSeen))?.plot;
  } finally {
    isPicking = false;
  }
}

/** Objects that may be visible at a point in world pixels, from back to front. */
function standingNear(x: number, y: number): Standing[] {
  const world = WORLDS.get(ZEZO.world);
  if (world) {
    const near = objectsIn({ left: x, top: y, right: x, bottom: y }, world.standing?.() ?? []);
    return near.sort((one, other) => one.depth - other.depth);
  }
  return plotsNear(x, y)
    .filter(([u, v]) => !isRoad(u, v))
    .map(([u, v, , , sx, sy]) => ({
      plot: stripAt(u, v)?.tile ?? { x: u, y: v },
      draw: (surface) => standTile(surface, u, v, sx, sy),
    }));
}

function onePixel() {
  const surface = scratchSurface({ willReadFrequently: true });
  Object.assign(surface.canvas, { width: 1, height: 1 });
  return surface;
}
