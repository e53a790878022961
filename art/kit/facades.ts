import { tintedGlass } from './glass.ts';
import { type Material, STEEL } from './material.ts';
import type { Model } from './model.ts';
import { glass, OFFICE_LIGHT, pane } from './walls.ts';

/** Façades of tall buildings. They use the coordinates of `walls.ts`. */

export interface CurtainStyle {
  tint?: string;
  frame?: Material;
  /** Chance that a pane is lit. Some floors are mostly lit or mostly dark. */
  lit?: number;
  light?: readonly string[];
  /** Width and depth of the vertical bars. */
  bar?: number;
  fin?: number;
  /** Height of the bands between floors. */
  band?: number;
  /** Leaves out all vertical bars but every n-th. */
  every?: number;
}

/** A glass wall. Each pane has a slightly different tint. */
export function curtainWall(
  model: Model,
  length: number,
  { columns, rows, floor, y = 0 }: { columns: number; rows: number; floor: number; y?: number },
  style: CurtainStyle = {},
): void {
  const { tint = '#4f9fc4', frame = STEEL, lit = 0.5, light = OFFICE_LIGHT } = style;
  const { bar = 0.13, fin = 0.22, band = 0.2, every = 1 } = style;
  const width = length / columns;
  for (let row = 0; row < rows; row++) {
    const mood = model.random();
    const chance = lit === 1 ? 1 : mood < 0.18 ? 0.95 : mood > 0.85 ? 0.12 : lit;
    for (let column = 0; column < columns; column++) {
      const x = (column + 0.5) * width - length / 2;
      const tinted = tintedGlass(model, { tint, lit: chance, light });
      pane(model, [width, floor], tinted, { x, y: y + row * floor, z: 0.04 });
    }
  }
  for (let column = 0; column <= columns; column += every) {
    model.box([bar, rows * floor, fin], frame, { x: column * width - length / 2, y, z: 0.1 });
  }
  for (let row = 0; row <= rows; row++) {
    model.box([length, band, 0.2], frame, { y: y + row * floor - band / 2, z: 0.08 });
  }
}

export interface PierStyle {
  pier: Material;
  /** Fills the wall between the windows of two floors. */
  panel: Material;
  lit?: number;
  /** Height of the piers above the wall. */
  rise?: number;
  /** Makes every n-th pier thicker. */
  every?: number;
}

/** Vertical piers with a column of windows between them. */
export function piers(
  model: Model,
  length: number,
  { columns, rows, floor, y = 0 }: { columns: number; rows: number; floor: number; y?: number },
  { pier, panel, lit = 0.55, rise = 0.5, every = Infinity }: PierStyle,
): void {
  const bay = length / columns;
  const thick = bay * 0.36;
  model.box([length, rows * floor, 0.1], panel, { y });
  for (let column = 0; column < columns; column++) {
    const x = (column + 0.5) * bay - length / 2;
    for (let row = 0; row < rows; row++) {
      const place = { x, y: y + (row + 0.3) * floor, z: 0.08 };
      pane(model, [bay - thick, floor * 0.66], glass(model, { lit }), place);
    }
  }
  for (let column = 0; column <= columns; column++) {
    const [width, out] = column % every === 0 ? [thick * 1.25, 0.62] : [thick * 0.8, 0.4];
    model.box([width, rows * floor + rise, out], pier, { x: column * bay - length / 2, y, z: 0.2 });
  }
}
