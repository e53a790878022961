import { groundKey } from './ground-key.ts';
import type { Part } from './painted-squares.ts';
import { worldPicture } from './world-picture.ts';

/**
 * A whole world, not quite sharp, for the moments until the screen's own pictures are there: `ready` paints it ahead of
 * time, `draw` lays it down. It is painted again in another light.
 */
export function roughPicture(
  all: Part,
  sharpness: number,
  paint: (surface: CanvasRenderingContext2D, all: Part) => void,
) {
  const { left, top } = all;
  const [width, height] = [all.right - left, all.bottom - top];
  let kept: { light: string; picture: HTMLCanvasElement } | undefined;

  function ready() {
    const light = groundKey();
    if (kept?.light === light) return kept.picture;
    const made = worldPicture(left, top, width, height, sharpness);
    paint(made.surface, all);
    kept = { light, picture: made.kept.picture };
    return kept.picture;
  }

  function draw(surface: CanvasRenderingContext2D) {
    surface.drawImage(ready(), left, top, width, height);
  }

  return { ready, draw };
}
