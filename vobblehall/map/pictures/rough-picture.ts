import { mRot } from '../view/turns.ts';
import type { Bounds } from './cached-layer.ts';
import { withFarCache } from './cached-sprites.ts';
import { groundKey } from './ground-key.ts';
import { worldPicture } from './world-picture.ts';

interface RoughPicture {
  /** Identifies the world. */
  by: object;
  light: string;
  turn: number;
  picture: HTMLCanvasElement;
  surface: CanvasRenderingContext2D;
  /** The next strip to repaint, and how many are left. */
  strip: number;
  due: number;
  stale?: Bounds | undefined;
}

/** Repainting everything at once would block the map for a fifth of a second. */
const STRIPS = 16;

/** For the last world only. */
let cached: RoughPicture | undefined;

/**
 * A low-resolution picture of a whole world, shown until the sharp one is painted. `ready` prepares it, `draw` draws
 * it. When the light changes, each call of `draw` repaints one strip. Call `refresh` after changes.
 */
export function roughPicture(
  all: Bounds,
  sharpness: number,
  paint: (surface: CanvasRenderingContext2D, all: Bounds) => void,
) {
  const { left, top } = all;
  const [width, height] = [all.right - left, all.bottom - top];

  function ready() {
    const light = groundKey();
    if (cached?.by === paint && cached.light === light && !cached.due) {
      if (cached.stale) repaint(cached.surface, cached.stale);
      cached.stale = undefined;
      return cached.picture;
    }
    const target = worldPicture(left, top, width, height, sharpness);
    withFarCache(() => paint(target.surface, all));
    const { surface } = target;
    cached = { by: paint, light, turn: mRot(), picture: target.world.picture, surface, strip: 0, due: 0 };
    return cached.picture;
  }

  function draw(surface: CanvasRenderingContext2D) {
    const isUsable = cached?.by === paint && cached.turn === mRot();
    if (cached && isUsable && (cached.due || cached.light !== groundKey())) paintStrip(cached);
    else ready();
    if (cached) surface.drawImage(cached.picture, left, top, width, height);
  }

  function paintStrip(rough: RoughPicture) {
    const light = groundKey();
    if (rough.light !== light) Object.assign(rough, { light, due: STRIPS });
    const { height: pixels } = rough.picture;
    // Whole pixels avoid seams.
    const edge = (strip: number) => top + (Math.round((strip * pixels) / STRIPS) * height) / pixels;
    repaint(rough.surface, { ...all, top: edge(rough.strip), bottom: edge(rough.strip + 1) });
    rough.strip = (rough.strip + 1) % STRIPS;
    rough.due--;
  }

  function refresh(part: Bounds) {
    if (cached?.by === paint) cached.stale = cached.stale ? unionOf(cached.stale, part) : part;
  }

  function repaint(surface: CanvasRenderingContext2D, part: Bounds) {
    const place = [part.left, part.top, part.right - part.left, part.bottom - part.top] as const;
    surface.save();
    surface.beginPath();
    surface.rect(...place);
    surface.clip();
    surface.clearRect(...place);
    withFarCache(() => paint(surface, part));
    surface.restore();
  }

  return { ready, draw, refresh };
}

function unionOf(one: Bounds, other: Bounds): Bounds {
  return {
    left: Math.min(one.left, other.left),
    top: Math.min(one.top, other.top),
    right: Math.max(one.right, other.right),
    bottom: Math.max(one.bottom, other.bottom),
  };
}
