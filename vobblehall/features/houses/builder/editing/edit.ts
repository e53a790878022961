import {
  type Direction,
  type HouseDesign,
  type HouseLevel,
  UPPER,
} from '../../../../../records/houses/house-design.ts';

/**
 * The result of a change: the new design, the same one if nothing has changed, or a text that says why it is refused.
 */
export type Edit = HouseDesign | string;

export type Cell = readonly [x: number, y: number];
/** A point between cells, from 0 to 10 each way. */
export type Corner = readonly [x: number, y: number];
/** The place of a wall of one cell's length. */
export type Segment = readonly [x: number, y: number, direction: Direction];

/** Returns a storey, from 0 on the ground to 3. Missing storeys are empty. */
export function levelOf(design: HouseDesign, storey: number): Required<HouseLevel> {
  const { w = [], o = [], f = [], g = [] } = (storey ? design[keyOf(storey)] : design) ?? {};
  return { w, o, f, g };
}

/** Whether a storey has been built, even if it is empty again. */
export function isBegun(design: HouseDesign, storey: number) {
  return storey === 0 || Boolean(design[keyOf(storey)]);
}

/** Returns a copy of the design with changes to one storey. Designs are immutable. */
export function withLevel(design: HouseDesign, storey: number, change: HouseLevel): HouseDesign {
  if (!storey) return { ...design, ...change };
  return { ...design, [keyOf(storey)]: { ...levelOf(design, storey), ...change } };
}

function keyOf(storey: number) {
  return UPPER[storey - 1] ?? UPPER[0];
}

export function isAt(place: Cell | Segment) {
  return (entry: readonly unknown[]) => place.every((part, index) => entry[index] === part);
}

export function isNotAt(place: Cell | Segment) {
  const isThere = isAt(place);
  return (entry: readonly unknown[]) => !isThere(entry);
}
