import { CREAM, type Material } from './material.ts';
import type { FlatPoint, Model } from './model.ts';
import { flatRoof } from './roofs.ts';
import { cornice, onWalls, type WindowStyle, windowRows } from './walls.ts';

export interface Block {
  readonly size: FlatPoint;
  readonly wall: Material;
  readonly trim?: Material;
  /** Storeys above the ground floor. */
  readonly floors: number;
  readonly floor?: number;
  readonly ground?: number;
  readonly window?: FlatPoint;
  /** Distance between the centres of two windows. */
  readonly apart?: number;
  readonly style?: WindowStyle;
  /** Draws the ground floor of each wall, as in `onWalls`. */
  readonly drawGround: (length: number, side: number) => void;
}

/** A house with windows on all sides, a cornice and a flat roof. Returns the height of the roof. */
export function block(model: Model, house: Block): number {
  const { size, wall, trim = CREAM, floors, floor = 3, ground = 3.8, drawGround } = house;
  const { window = [1.4, 1.7], apart = 2.6, style = {} } = house;
  const [width, depth] = size;
  const height = ground + floors * floor;
  model.box([width, height, depth], wall);
  onWalls(model, size, (length, side) => {
    drawGround(length, side);
    const rows = { columns: Math.round(length / apart), rows: floors, floor, y: ground };
    windowRows(model, length, rows, window, () => ({ frame: trim, bars: 2, lit: 0.75, ...style }));
  });
  const roof = cornice(model, size, height, trim, 0.8);
  flatRoof(model, [width + 0.6, depth + 0.6], roof, trim, { height: 0.45 });
  return roof + 0.1;
}
