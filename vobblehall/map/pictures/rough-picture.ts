import { mRot } from '../view/turns.ts';
import type { Part } from './cached-layer.ts';
import { withFarCache } from './cached-sprites.ts';
import { groundKey } from './ground-key.ts';
import { worldPicture } from './world-picture.ts';

interface Kept {
  /** Identifies the world. */
  by: object;
  light: string;
  turn: number;
  picture: HTMLCanvasElement;
  surface: CanvasRenderingContext2D;
  /** The next strip to repaint, and how many are left. */
  strip: number;
  due: number;
  stale?: Part | undefined;
}

/** Repainting everything at once would block the map for a fifth of a second. */
const STRIPS = 16;

/** For the last world only. */
let kept: Kept | undefined;

/**
 * A low-resolution picture of a whole world, shown until the sharp one is painted. `ready` prepares it, `draw` draws
 * it. When the light changes, each call of `draw` repaints one strip. Call `refresh` after changes.
 */
export function roughPicture(
  all: Part,
  sharpness: number,
  paint: (surface: CanvasRenderingContext2D, all: Part) => void,
) {
  const { left, top } = all;
  const [width, height] = [all.right - left, all.bottom - top];

  function ready() {
    const light = groundKey();
    if (kept?.by === paint && kept.light === light && !kept.due) {
      if (kept.stale) paintAgain(kept.surface, kept.stale);
      kept.stale = undefined;
      return kept.picture;
    }
    const made = worldPicture(left, top, width, height, sharpness);
    withFarCache(() => paint(made.surface, all));
    const { surface } = made;
    kept = { by: paint, light, turn: mRot(), picture: made.kept.picture, surface, strip: 0, due: 0 };
    return kept.picture;
  }

  function draw(surface: CanvasRenderingContext2D) {
    const isUsable = kept?.by === paint && kept.turn === mRot();
    if (kept && isUsable && (kept.due || kept.light !== groundKey())) paintStrip(kept);
    else ready();
    if (kept) surface.drawImage(kept.picture, left, top, width, height);
  }

  function paintStrip(known: Kept) {
    const light = groundKey();
    if (known.light !== light) Object.assign(known, { light, due: STRIPS });
    const { height: pixels } = known.picture;
    // Whole pixels avoid seams.
    const edge = (strip: number) => top + (Math.round((strip * pixels) / STRIPS) * height) / pixels;
    paintAgain(known.surface, { ...all, top: edge(known.strip), bottom: edge(known.strip + 1) });
    known.strip = (known.strip + 1) % STRIPS;
    known.due--;
  }

  function refresh(part: Part) {
    if (kept?.by === paint) kept.stale = kept.stale ? around(kept.stale, part) : part;
  }

  function paintAgain(surface: CanvasRenderingContext2D, part: Part) {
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

function around(one: Part, other: Part): Part {
  return {
    left: Math.min(one.left, other.left),
    top: Math.min(one.top, other.top),
    right: Math.max(one.right, other.right),
    bottom: Math.max(one.bottom, other.bottom),
  };
}
