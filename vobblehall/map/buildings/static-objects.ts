import { attemptEach } from '../pictures/attempt.ts';
import { type Bounds, cachedLayer, type Follow } from '../pictures/cached-layer.ts';
import type { Surface } from '../shapes/paint.ts';
import type { Plot } from '../state.ts';
import type { View } from '../view/view.ts';
import { drawMoving, type Moving } from './moving-layer.ts';

/** A static object in a world other than the main city. */
export interface StaticObject {
  /** Objects with a greater depth are in front. */
  depth: number;
  /** Its position, and how far it reaches to each side and up, in world pixels. */
  x: number;
  y: number;
  wide: number;
  tall: number;
  /** What a tap selects. Taps pass through things without a plot, such as trees. */
  plot?: Plot;
  draw(surface: Surface): void;
}

/** The scale from which few objects are visible, and caching them isn't worth it. */
const MAX_CACHED_SCALE = 3;

/**
 * Draws cached static objects with moving ones among them, both sorted from back to front. Call `invalidate` after
 * changes.
 */
export function staticObjectLayer(
  objects: () => readonly StaticObject[],
  drawMissing: (surface: Surface, view: View) => void,
) {
  const layer = cachedLayer(
    (surface, part, follow) => paintObjects(surface, part, objects(), follow),
    drawMissing,
  );
  const drawThings = (surface: Surface, view: View, movers: readonly Moving[]) => {
    if (surface.getTransform().a > MAX_CACHED_SCALE)
      drawOneByOne(surface, objectsIn(view, objects()), movers);
    else drawMoving(surface, layer(surface, view), movers);
  };
  return Object.assign(drawThings, { invalidate: layer.invalidate });
}

export function paintObjects(
  surface: Surface,
  part: Bounds,
  objects: readonly StaticObject[],
  follow: Follow = (_, draw) => draw(),
) {
  attemptEach(surface, 'something that stands', objectsIn(part, objects), (object) =>
    follow(object.depth, () => object.draw(surface)),
  );
}

export function objectsIn({ left, top, right, bottom }: Bounds, objects: readonly StaticObject[]) {
  return objects.filter(
    ({ x, y, wide, tall }) => x + wide > left && x - wide < right && y + wide > top && y - tall < bottom,
  );
}

function drawOneByOne(surface: Surface, objects: readonly StaticObject[], movers: readonly Moving[]) {
  const all = [...objects, ...movers].sort((one, other) => one.depth - other.depth);
  attemptEach(surface, 'something that stands', all, ({ draw }) => draw(surface));
}
