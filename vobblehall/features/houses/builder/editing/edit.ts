import {
  type Direction,
  type HouseDesign,
  type HouseLevel,
  UPPER,
} from '../../../../../records/houses/house-design.ts';

/** What comes of a change: the new design, the same one where nothing has changed, or in words why it can't be made. */
export type Edit = HouseDesign | string;

export type Cell = readonly [x: number, y: number];
/** Where cells meet, from 0 to 10 each way. */
export type Corner = readonly [x: number, y: number];
/** The place of one wall, between two corners. */
export type Segment = readonly [x: number, y: number, direction: Direction];

/** A storey, from 0 at the ground to 3: empty where nothing is built yet. */
export function levelOf(design: HouseDesign, storey: number): Required<HouseLevel> {
  const { w = [], o = [], f = [], g = [] } = (storey ? design[keyOf(storey)] : design) ?? {};
  return { w, o, f, g };
}

/** Whether a storey has been built, also where nothing is left of it. */
export function isBegun(design: HouseDesign, storey: number) {
  return storey === 0 || Boolean(design[keyOf(storey)]);
}

/** The design with other walls, openings, floors or things on one storey. Designs themselves never change. */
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
