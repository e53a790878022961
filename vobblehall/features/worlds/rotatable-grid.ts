import { drawTurned } from '../../map/buildings/buildings.ts';
import type { Moving } from '../../map/buildings/moving-layer.ts';
import type { StaticObject } from '../../map/buildings/static-objects.ts';
import { spr } from '../../map/pictures/sprite-drawing.ts';
import { TH, TW } from '../../map/plots/grid.ts';
import type { Point, Surface } from '../../map/shapes/paint.ts';
import { mR, mRot } from '../../map/view/turns.ts';
import { isVisible, type View } from '../../map/view/view.ts';

export type Cell = readonly [u: number, v: number];
type Draw = (surface: Surface, x: number, y: number) => void;

/**
 * The geometry of a square map that players can rotate: converts cells to positions, and creates objects on them.
 * `first` is its offset from the main city, in plots.
 */
export function rotatableGrid(world: number, first: number, cells: number) {
  function onMap(a: number, b: number): Point {
    return [((a - b) * TW) / 2, ((2 * first + a + b) * TH) / 2];
  }

  /** Converts a cell, or a place between cells, to the rotated map. */
  function turned(u: number, v: number) {
    return mR(u, v, cells - 1, cells - 1, mRot(world));
  }

  /** Returns the middle of a cell in world pixels. */
  function project(u: number, v: number) {
    return onMap(...turned(u, v));
  }

  /** Objects with a greater depth are in front. */
  function depth(u: number, v: number) {
    const [a, b] = turned(u, v);
    return a + b;
  }

  /** Converts a direction to the rotated map. */
  function rotatedDirection(du: number, dv: number): Cell {
    const [fromU, fromV] = turned(0, 0);
    const [u, v] = turned(du, dv);
    return [u - fromU, v - fromV];
  }

  /** Returns the code of a direction for `sprDir`. */
  function facingOf(du: number, dv: number) {
    const [a, b] = rotatedDirection(du, dv);
    if (Math.abs(a) > Math.abs(b)) return a > 0 ? 'px' : 'nx';
    return b > 0 ? 'pz' : 'nz';
  }

  /** The corners `out` cells beyond the middle of the outermost ones. They are the same in every rotation. */
  function cornersAt(out: number) {
    const [least, most] = [-out, cells - 1 + out];
    return [onMap(least, least), onMap(most, least), onMap(most, most), onMap(least, most)] as const;
  }

  /** Draws on the ground, in cells. That includes line widths. */
  function onGround(surface: Surface, draw: () => void) {
    surface.save();
    surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, 0, first * TH);
    draw();
    surface.restore();
  }

  /** Makes a path through cells the current one. Use it within `onGround`. */
  function tracePath(surface: Surface, path: readonly Cell[]) {
    surface.beginPath();
    for (const [u, v] of path) surface.lineTo(...turned(u, v));
  }

  /**
   * Creates a static object. `nearer` puts it in front of others at the same place. With `answers`, it can be tapped.
   */
  function objectAt(
    [u, v]: Cell,
    draw: Draw,
    { nearer = 0, wide = 60, tall = 80, answers = false } = {},
  ): StaticObject {
    const [x, y] = project(u, v);
    const plot = answers && { plot: { x: first + Math.round(u), y: first + Math.round(v) } };
    return { depth: depth(u, v) + nearer, x, y, wide, tall, ...plot, draw: (surface) => draw(surface, x, y) };
  }

  /** Creates a moving object. `height` is only needed if it isn't drawn from sprites alone. */
  function moverAt([u, v]: Cell, draw: Draw, { nearer = 0, height = 0 } = {}): Moving {
    const [a, b] = turned(u, v);
    const [x, y] = onMap(a, b);
    return {
      x: first + a,
      y: first + b,
      depth: a + b + nearer,
      height,
      draw: (surface) => draw(surface, x, y),
    };
  }

  /** Converts a rotation in quarters to the rotated map. */
  function quartersOnScreen(quarters: number) {
    return (quarters + 4 - mRot(world)) % 4;
  }

  /** Draws a sprite that faces +v, or after each quarter +u, -v and -u. Returns false if it isn't loaded. */
  function drawFacing(surface: Surface, code: string, x: number, y: number, quarters: number, scale = 1) {
    let isDrawn = false;
    drawTurned(surface, x, quartersOnScreen(quarters), () => {
      isDrawn = spr(surface, code, x, y, scale);
    });
    return isDrawn;
  }

  return {
    turned,
    project,
    depth,
    rotatedDirection,
    facingOf,
    cornersAt,
    onGround,
    layOut: tracePath,
    objectAt,
    moverAt,
    quartersOnScreen,
    drawFacing,
  };
}

/** Clears the ground outside of these corners. A clip would leave a pale line along its edge. */
export function clearOutside(surface: Surface, corners: readonly Point[]) {
  surface.globalCompositeOperation = 'destination-in';
  surface.fillStyle = '#000';
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.fill();
  surface.globalCompositeOperation = 'source-over';
}

/** Returns the visible objects, from back to front. */
export function visibleMovers(view: View, all: readonly Moving[]) {
  const isNear = ({ x, y, height }: Moving) =>
    isVisible(view, ((x - y) * TW) / 2, ((x + y) * TH) / 2 - height / 2);
  return all.filter(isNear).sort(byDepth);
}

export function byDepth(one: { depth: number }, other: { depth: number }) {
  return one.depth - other.depth;
}
