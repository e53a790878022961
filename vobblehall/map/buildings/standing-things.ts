import { attemptEach } from '../pictures/attempt.ts';
import { type Follow, type Part, paintedSquares } from '../pictures/painted-squares.ts';
import type { Surface } from '../shapes/paint.ts';
import type { Plot } from '../state.ts';
import type { View } from '../view/view.ts';
import { drawMoving, type Moving } from './moving-layer.ts';

/** Something that stands in a world beside the main city. */
export interface Thing {
  /** What is deeper stands before it. */
  depth: number;
  /** Where it stands, in world pixels, and how far it reaches to each side and up. */
  x: number;
  y: number;
  wide: number;
  tall: number;
  /** What a tap on it selects. Trees and lamps have none, and let taps through. */
  plot?: Plot;
  draw(surface: Surface): void;
}

/** Closer than that, in device pixels for each world pixel, little is seen at once, and drawn anew each time. */
const CLOSEST = 3;

/**
 * Keeps all that stands in a world as pictures, and lets what moves be seen between. `things` come from back to front,
 * and so do the movers. `outdate` has a part painted again.
 */
export function standingThings(
  things: () => readonly Thing[],
  meanwhile: (surface: Surface, view: View) => void,
) {
  const squares = paintedSquares(
    (surface, part, follow) => paintThings(surface, part, things(), follow),
    meanwhile,
  );
  const lay = (surface: Surface, view: View, movers: readonly Moving[]) => {
    if (surface.getTransform().a > CLOSEST) drawOneByOne(surface, thingsIn(view, things()), movers);
    else drawMoving(surface, squares(surface, view), movers);
  };
  return Object.assign(lay, { outdate: squares.outdate });
}

export function paintThings(
  surface: Surface,
  part: Part,
  things: readonly Thing[],
  follow: Follow = (_, draw) => draw(),
) {
  attemptEach(surface, 'something that stands', thingsIn(part, things), (thing) =>
    follow(thing.depth, () => thing.draw(surface)),
  );
}

export function thingsIn({ left, top, right, bottom }: Part, things: readonly Thing[]) {
  return things.filter(
    ({ x, y, wide, tall }) => x + wide > left && x - wide < right && y + wide > top && y - tall < bottom,
  );
}

function drawOneByOne(surface: Surface, things: readonly Thing[], movers: readonly Moving[]) {
  const all = [...things, ...movers].sort((one, other) => one.depth - other.depth);
  attemptEach(surface, 'something that stands', all, ({ draw }) => draw(surface));
}
