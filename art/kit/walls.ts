/*
 * Draws the parts that dress a building: windows, doors, awnings, balconies, ledges and steps.
 * `onWalls` turns the model so that one callback can decorate all four sides, and `windowRows`
 * fills a side by calling `wallWindow`, which takes its glass from `glass`. The parts nest
 * `model.at`, so each works in coordinates of its own `place`. Depths in z are chosen so that
 * layers stand in front of each other instead of sharing a plane.
 */
import { CREAM, GOLD, type Material, material, STONE, WHITE } from './material.ts';
import type { FlatPoint, Model, Placement } from './model.ts';

/** Parts of walls. x runs along the wall, y up and z outwards, with 0 at the surface. */

export const WARM_LIGHT = ['#ffa838', '#ff9c26', '#ffb750', '#ff9030', '#ffc46a'];
export const OFFICE_LIGHT = ['#ffb64e', '#ffcb78', '#ffa838', '#ffd795', '#b9dcff'];

/**
 * Two of the colours are green, so some of the balls read as leaves between the flowers.
 */
const BLOSSOMS = ['#e2445c', '#ff7aa0', '#ffd34d', '#6fae3e', '#4f9a34'];

export interface WindowStyle {
  frame?: Material;
  frameWidth?: number;
  /** Glazing bars: 1 is vertical, 2 adds a horizontal one. */
  bars?: 0 | 1 | 2;
  /** Chance that the window is lit. */
  lit?: number;
  /**
   * Multiplies the glow of a lit pane, and has no effect on a dark one.
   */
  strength?: number;
  /** A stone beam above the window. */
  lintel?: Material;
  shutters?: Material | undefined;
  /** A flower box below the window. */
  flowers?: boolean;
}

/** Calls `draw` for each wall: 0 is front left, 1 front right, 2 and 3 are at the back. */
export function onWalls(
  model: Model,
  [width, depth]: FlatPoint,
  draw: (length: number, side: number) => void,
): void {
  for (let side = 0; side < 4; side++) {
    // Odd sides swap the measures. A block of 10 by 6 gives side 0 a length of 10 at z 3, and side
    // 1 a length of 6 at z 5.
    const [length, away] = side % 2 ? [depth, width] : [width, depth];
    model.at({ turn: (side * Math.PI) / 2 }, () => {
      // The shift must be inside the turn, so that z already points out of the current wall.
      model.at({ z: away / 2 }, () => draw(length, side));
    });
  }
}

export function glass(model: Model, { lit = 0.6, strength = 1 }: WindowStyle = {}): Material {
  const pane = { pattern: 'pane', gloss: 0.25, chance: model.random() } as const;
  // A `lit` of 0 keeps every pane dark and 1 lights every pane, given random numbers from 0 up to
  // but not including 1. Dark panes keep a faint blue glow.
  if (model.random() >= lit) return material('#34506a', { ...pane, glow: '#27406b', strength: 0.1 });
  const glow = model.pick(WARM_LIGHT);
  // A lit pane glows with 1.7 to 2.7 times `strength`, so neighbouring windows differ.
  return material('#34506a', { ...pane, glow, strength: strength * (1.7 + model.random()) });
}

/** A window with glass of this size. Its origin is the bottom edge. */
export function wallWindow(
  model: Model,
  [width, height]: FlatPoint,
  place: Placement,
  style: WindowStyle = {},
): void {
  const { frame = WHITE, frameWidth = 0.14, bars = 1, lintel, shutters, flowers } = style;
  const half = width / 2;
  model.at(place, () => {
    pane(model, [width, height], glass(model, style), { z: 0.03 });
    // Wider by two frame widths, to cover the tops of both side posts.
    model.box([width + 2 * frameWidth, frameWidth, 0.16], frame, { y: height, z: 0.06 });
    for (const side of [-1, 1]) {
      model.box([frameWidth, height, 0.14], frame, { x: side * (half + frameWidth / 2), z: 0.05 });
      if (!shutters) continue;
      // Puts the shutter's inner edge exactly at the frame's outer edge. With a width of 1 and a
      // frame of 0.14, the centre is 0.87 and the shutter runs from 0.64 to 1.1.
      const x = side * (width * 0.73 + frameWidth);
      model.box([width * 0.46, height + 0.1, 0.1], shutters, { x, z: 0.09 });
    }
    if (bars) model.box([frameWidth * 0.6, height, 0.08], frame, { z: 0.06 });
    if (bars > 1) model.box([width, frameWidth * 0.6, 0.08], frame, { y: height * 0.55, z: 0.06 });
    // The sill's top is level with the bottom edge of the glass, hence the negative y.
    model.box([width + 0.5, 0.14, 0.34], frame, { y: -0.14, z: 0.14 });
    if (lintel) model.box([width + 0.6, 0.22, 0.26], lintel, { y: height + frameWidth, z: 0.1 });
    if (flowers) flowerBox(model, width);
  });
}

/** A flat pane. Its origin is the bottom edge. */
export function pane(model: Model, [width, height]: FlatPoint, glass: Material, place: Placement): void {
  const half = width / 2;
  model.at(place, () =>
    model.quad([-half, 0, 0], [half, 0, 0], [half, height, 0], [-half, height, 0], glass, true),
  );
}

function flowerBox(model: Model, width: number): void {
  model.box([width + 0.3, 0.3, 0.42], material('#8a5a34'), { y: -0.32, z: 0.28 });
  for (let blossom = 0; blossom < 7; blossom++) {
    // Spreads seven blossoms from one edge of the window to the other. The box is 0.15 longer at
    // each end, so the outer ones stay above it.
    const x = ((blossom - 3) * width) / 6;
    const place = { x, y: 0.06, z: 0.3 + 0.1 * model.random() };
    model.ball(0.17, material(model.pick(BLOSSOMS)), place, 0);
  }
}

/** Rows of evenly spaced windows. `styleOf` returns undefined to leave one out. */
export function windowRows(
  model: Model,
  length: number,
  { columns, rows, floor, y = 0 }: { columns: number; rows: number; floor: number; y?: number },
  [width, height]: FlatPoint,
  styleOf: (column: number, row: number) => WindowStyle | undefined,
): void {
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const style = styleOf(column, row);
      // Centres each window in an equal share of the wall: three columns on 9 m stand at -3, 0 and
      // 3.
      const x = ((column + 0.5) / columns - 0.5) * length;
      if (style)
        wallWindow(model, [width, height], { x, y: y + row * floor + (floor - height) * 0.45 }, style);
    }
  }
}

export function door(
  model: Model,
  [width, height]: FlatPoint,
  leaf: Material,
  place: Placement,
  frame = WHITE,
): void {
  model.at(place, () => {
    // Frame, leaf and glass end at z 0.12, 0.15 and 0.19, so each shows in front of the one
    // before.
    model.box([width + 0.4, height + 0.25, 0.12], frame, { z: 0.06 });
    model.box([width, height, 0.14], leaf, { z: 0.08 });
    model.box([width * 0.7, height * 0.6, 0.04], glass(model, { lit: 1 }), { y: height * 0.3, z: 0.17 });
    model.ball(0.09, GOLD, { x: width * 0.42, y: height * 0.46, z: 0.2 }, 0);
  });
}

export function wallLamp(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([0.2, 0.34, 0.2], material('#ffe9c0', { glow: '#ffc878', strength: 2.6 }), { z: 0.2 });
    model.light(5, { z: 1.5 }, '#ffb25a', 1.1);
  });
}

/** A striped awning that reaches `out` metres over the pavement. */
export function awning(
  model: Model,
  [width, out]: FlatPoint,
  color: string,
  place: Placement,
  { drop = 0.8, stripe = 0.9 } = {},
): void {
  const cloth = material(color, { pattern: 'stripe', size: stripe });
  // `hem` is the height of the cloth that hangs from the outer edge. The lowest point is therefore
  // `drop` + 0.38 below `place`.
  const [left, right, hem] = [-width / 2, width / 2, 0.38];
  model.at(place, () => {
    model.quad([left, -drop, out], [right, -drop, out], [right, 0, 0.05], [left, 0, 0.05], cloth);
    model.quad(
      [left, -drop - hem, out],
      [right, -drop - hem, out],
      [right, -drop, out],
      [left, -drop, out],
      cloth,
    );
    for (const x of [left, right]) {
      // Closes the open ends between the slope and the wall, in plain colour without stripes.
      model.triangles([x, 0, 0.05, x, -drop, 0.05, x, -drop, out], material(color));
    }
  });
}

export function balcony(
  model: Model,
  width: number,
  place: Placement,
  { floor = WHITE, panel, depth = 1.25 }: { floor?: Material; panel: Material; depth?: number },
): void {
  const half = width / 2;
  model.at(place, () => {
    // The slab hangs below `place`, so people and pots stand at y 0.
    model.box([width, 0.2, depth], floor, { y: -0.2, z: depth / 2 });
    model.box([width, 0.09, 0.09], floor, { y: 0.92, z: depth - 0.06 });
    model.box([width - 0.1, 0.82, 0.05], panel, { y: 0.1, z: depth - 0.06 });
    for (const side of [-1, 1]) {
      model.box([0.09, 0.09, depth], floor, { x: side * (half - 0.05), y: 0.92, z: depth / 2 });
      model.box([0.05, 0.82, depth - 0.1], panel, { x: side * (half - 0.05), y: 0.1, z: depth / 2 });
    }
    // The margin of 0.8 keeps the pot, which is 0.5 wide, clear of the side panels. On a width of
    // 3 its middle stays within 1.1 of the centre.
    if (model.random() < 0.6) flowerPot(model, { x: (model.random() - 0.5) * (width - 0.8), z: depth - 0.4 });
  });
}

export function flowerPot(model: Model, place: Placement): void {
  const green = () => material('#4f9a34', { pattern: 'leaf' });
  model.at(place, () => {
    model.box([0.5, 0.4, 0.4], material('#b0603a'));
    for (let leaf = 0; leaf < 5; leaf++) {
      const [x, z] = [(model.random() - 0.5) * 0.5, (model.random() - 0.5) * 0.3];
      model.ball(0.24, green(), { x, y: 0.55 + 0.35 * model.random(), z }, 0);
    }
  });
}

/** Three ledges along the top of a block. Returns the height of their upper edge. */
export function cornice(
  model: Model,
  [width, depth]: FlatPoint,
  y: number,
  stone = CREAM,
  scale = 1,
): number {
  for (const [out, height, start] of [
    [0.18, 0.22, 0],
    [0.42, 0.2, 0.22],
    [0.66, 0.26, 0.42],
  ] as const) {
    // Each ledge sticks out by `out` on all sides, so both measures grow by twice that: a width of
    // 10 becomes 10.36, 10.84 and 11.32.
    const growth = 2 * out * scale;
    model.box([width + growth, height * scale, depth + growth], stone, { y: y + start * scale });
  }
  // The sum of the three heights. Each start is likewise the sum of the heights below it, so a
  // changed ledge needs new starts and a new total.
  return y + 0.68 * scale;
}

/** A row of small blocks below a cornice. */
export function dentils(model: Model, size: FlatPoint, y: number, stone = CREAM, apart = 0.7): void {
  onWalls(model, size, (length) => {
    // Rounds down, then spreads the blocks over the full length: 10 m at 0.7 gives 14 blocks,
    // 0.714 apart. A wall shorter than `apart` gets none.
    const count = Math.floor(length / apart);
    for (let block = 0; block < count; block++) {
      const x = ((block + 0.5) / count - 0.5) * length;
      model.box([apart * 0.45, 0.3, 0.34], stone, { x, y, z: 0.14 });
    }
  });
}

export function steps(
  model: Model,
  [width, depth]: FlatPoint,
  count: number,
  place: Placement,
  stone = STONE,
): void {
  model.at(place, () => {
    for (let step = 0; step < count; step++) {
      // The lowest step is the widest and the top one has exactly the given size. Three steps grow
      // by 0.7, 0.35 and 0.
      const wider = (count - 1 - step) * 0.35;
      // Half of the extra depth as z keeps all back edges in line at the wall, so the steps spread
      // only forwards and sideways.
      model.box([width + 2 * wider, 0.2, depth + wider], stone, { y: step * 0.2, z: wider / 2 });
    }
  });
}
