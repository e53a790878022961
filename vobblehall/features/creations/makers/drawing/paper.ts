import { rgb } from '../../../../map/light/colours.ts';
import { addUndoStep, newHistory, redone, undone } from '../../kit/history.ts';
import { flood } from './flood.ts';
import type { Pixels } from './ink.ts';
import { beginStroke, type Pen, type Stroke } from './stroke.ts';
import { type Area, clamp, type Point, SIDE } from './tips.ts';

const MAX_UNDO_STEPS = 30;
const WHOLE_PAPER: Area = { left: 0, top: 0, right: SIDE, bottom: SIDE };

export type Paper = ReturnType<typeof newPaper>;

/** The paper that a player draws on. Calls `show` with the areas to redraw, and `changed` after each step. */
export function newPaper(pixels: Pixels, show: (areas: Area[]) => void, changed: () => void) {
  const history = newHistory<Pixels>(MAX_UNDO_STEPS);
  let stroke: Stroke | undefined;

  /** Starts a step that can be undone. Returns the pixels before it. */
  function step() {
    const before = pixels.slice();
    addUndoStep(history, before);
    return before;
  }

  function lift() {
    if (!stroke) return;
    show(stroke.end());
    stroke = undefined;
    changed();
  }

  function replace(other: Pixels) {
    pixels.set(other);
    show([WHOLE_PAPER]);
    changed();
  }

  function turnTo(other: typeof undone) {
    lift();
    replace(other(history, pixels.slice()));
  }

  return {
    press(at: Point, pen: Pen) {
      stroke = beginStroke(step(), pixels, pen, at);
      show(stroke.to(at));
    },
    move(points: Point[]) {
      show(points.flatMap((point) => stroke?.to(point) ?? []));
    },
    lift,
    fill(at: Point, { colour, opacity }: Pen) {
      flood(step(), pixels, pixelAt(at), rgb(colour), opacity);
      show([WHOLE_PAPER]);
      changed();
    },
    colourAt(at: Point) {
      const start = 4 * pixelAt(at);
      const [red = 0, green = 0, blue = 0, opacity = 0] = pixels.subarray(start, start + 4);
      // Erased areas look like white paper.
      const parts = opacity ? [red, green, blue] : [255, 255, 255];
      return `#${parts.map((part) => part.toString(16).padStart(2, '0')).join('')}`;
    },
    cover(colour: string) {
      step();
      replace(plain(colour));
    },
    undo: () => turnTo(undone),
    redo: () => turnTo(redone),
  };
}

export function plain(colour: string): Pixels {
  const pixels = new Uint8ClampedArray(4 * SIDE * SIDE);
  pixels.set([...rgb(colour), 255]);
  const whole = new Uint32Array(pixels.buffer);
  whole.fill(whole[0] ?? 0);
  return pixels;
}

function pixelAt({ x, y }: Point) {
  const [column, row] = [x, y].map((place) => clamp(Math.floor(place), 0, SIDE - 1));
  return SIDE * (row ?? 0) + (column ?? 0);
}
