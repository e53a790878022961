import { groundKey } from './ground-key.ts';
import type { Part } from './painted-squares.ts';
import { worldPicture } from './world-picture.ts';

interface Kept {
  /** Who has painted it. */
  by: object;
  light: string;
  picture: HTMLCanvasElement;
  surface: CanvasRenderingContext2D;
}

/** Only the world that was shown last has one. */
let kept: Kept | undefined;

/**
 * A whole world, not quite sharp, for the moments until the screen's own pictures are there: `ready` paints it ahead of
 * time, `draw` lays it down. It is painted again in another light, and where `refresh` says that something has changed.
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
    if (kept?.by === paint && kept.light === light) return kept.picture;
    const made = worldPicture(left, top, width, height, sharpness);
    paint(made.surface, all);
    kept = { by: paint, light, picture: made.kept.picture, surface: made.surface };
    return kept.picture;
  }

  function draw(surface: CanvasRenderingContext2D) {
    surface.drawImage(ready(), left, top, width, height);
  }

  function refresh(part: Part) {
    if (kept?.by !== paint) return;
    const { surface } = kept;
    const place = [part.left, part.top, part.right - part.left, part.bottom - part.top] as const;
    surface.save();
    surface.beginPath();
    surface.rect(...place);
    surface.clip();
    surface.clearRect(...place);
    paint(surface, part);
    surface.restore();
  }

  return { ready, draw, refresh };
}
