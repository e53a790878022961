import { groundKey } from './ground-key.ts';
import type { Part } from './painted-squares.ts';
import { worldPicture } from './world-picture.ts';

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
  let kept: { light: string; picture: HTMLCanvasElement; surface: CanvasRenderingContext2D } | undefined;

  function ready() {
    const light = groundKey();
    if (kept?.light === light) return kept.picture;
    const made = worldPicture(left, top, width, height, sharpness);
    paint(made.surface, all);
    kept = { light, picture: made.kept.picture, surface: made.surface };
    return kept.picture;
  }

  function draw(surface: CanvasRenderingContext2D) {
    surface.drawImage(ready(), left, top, width, height);
  }

  function refresh(part: Part) {
    if (!kept) return;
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
