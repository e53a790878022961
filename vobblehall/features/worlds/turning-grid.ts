import { drawTurned } from '../../map/buildings/buildings.ts';
import type { Moving } from '../../map/buildings/moving-layer.ts';
import type { Thing } from '../../map/buildings/standing-things.ts';
import { spr } from '../../map/pictures/sprite-drawing.ts';
import { TH, TW } from '../../map/plots/grid.ts';
import type { Point, Surface } from '../../map/shapes/paint.ts';
import { mR, mRot } from '../../map/view/turns.ts';
import { isSeen, type View } from '../../map/view/view.ts';

export type Cell = readonly [u: number, v: number];
type Draw = (surface: Surface, x: number, y: number) => void;

/**
 * The square map of a world that turns: where its cells are seen, and what stands and moves there. It lies as many
 * plots beside the main city as `first` says.
 */
export function turningGrid(world: number, first: number, cells: number) {
  function onMap(a: number, b: number): Point {
    return [((a - b) * TW) / 2, ((2 * first + a + b) * TH) / 2];
  }

  /** A cell, or a place between the cells, as the map is turned. */
  function turned(u: number, v: number) {
    return mR(u, v, cells - 1, cells - 1, mRot(world));
  }

  /** Where a cell's middle is seen, in world pixels. */
  function seen(u: number, v: number) {
    return onMap(...turned(u, v));
  }

  /** The order from back to front. */
  function depth(u: number, v: number) {
    const [a, b] = turned(u, v);
    return a + b;
  }

  /** A way as it looks on the turned map. */
  function turnedWay(du: number, dv: number): Cell {
    const [fromU, fromV] = turned(0, 0);
    const [u, v] = turned(du, dv);
    return [u - fromU, v - fromV];
  }

  /** Which side something shows that looks that way. */
  function facingOf(du: number, dv: number) {
    const [a, b] = turnedWay(du, dv);
    if (Math.abs(a) > Math.abs(b)) return a > 0 ? 'px' : 'nx';
    return b > 0 ? 'pz' : 'nz';
  }

  /** The corners so many cells out from the middle of the outermost ones, which are the same on every turn. */
  function cornersAt(out: number) {
    const [least, most] = [-out, cells - 1 + out];
    return [onMap(least, least), onMap(most, least), onMap(most, most), onMap(least, most)] as const;
  }

  /** Draws on the ground, where lines get the width that they have there, in cells. */
  function onGround(surface: Surface, draw: () => void) {
    surface.save();
    surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, 0, first * TH);
    draw();
    surface.restore();
  }

  /** Makes a way through cells the current path of the ground. */
  function layOut(surface: Surface, way: readonly Cell[]) {
    surface.beginPath();
    for (const [u, v] of way) surface.lineTo(...turned(u, v));
  }

  /**
   * Something that stands at a place. Of two at the same place, the `nearer` one stands before the other. Taps on what
   * `answers` them select the cell below it.
   */
  function thingAt(
    [u, v]: Cell,
    draw: Draw,
    { nearer = 0, wide = 60, tall = 80, answers = false } = {},
  ): Thing {
    const [x, y] = seen(u, v);
    const plot = answers && { plot: { x: first + Math.round(u), y: first + Math.round(v) } };
    return { depth: depth(u, v) + nearer, x, y, wide, tall, ...plot, draw: (surface) => draw(surface, x, y) };
  }

  /** Something that moves and is there for the moment. What isn't drawn from pictures alone tells its height. */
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

  /** By how many quarters something is seen turned on the map as it lies now. */
  function quartersSeen(quarters: number) {
    return (quarters + 4 - mRot(world)) % 4;
  }

  /**
   * Draws a picture that looks towards larger v, or after so many quarters towards larger u, smaller v or smaller u; false
   * while there is none.
   */
  function drawFacing(surface: Surface, code: string, x: number, y: number, quarters: number, scale = 1) {
    let isDrawn = false;
    drawTurned(surface, x, quartersSeen(quarters), () => {
      isDrawn = spr(surface, code, x, y, scale);
    });
    return isDrawn;
  }

  return {
    turned,
    seen,
    depth,
    turnedWay,
    facingOf,
    cornersAt,
    onGround,
    layOut,
    thingAt,
    moverAt,
    quartersSeen,
    drawFacing,
  };
}

/** Leaves of the ground only what lies within these corners. Shades within a clip would leave a pale line along its edge. */
export function cutOut(surface: Surface, corners: readonly Point[]) {
  surface.globalCompositeOperation = 'destination-in';
  surface.fillStyle = '#000';
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.fill();
  surface.globalCompositeOperation = 'source-over';
}

/** Those of all movers that are on screen, from back to front. */
export function moversOnScreen(view: View, all: readonly Moving[]) {
  const isNear = ({ x, y, height }: Moving) =>
    isSeen(view, ((x - y) * TW) / 2, ((x + y) * TH) / 2 - height / 2);
  return all.filter(isNear).sort(byDepth);
}

export function byDepth(one: { depth: number }, other: { depth: number }) {
  return one.depth - other.depth;
}
