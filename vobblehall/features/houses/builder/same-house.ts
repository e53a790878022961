import {
  type HouseDesign,
  type HouseLevel,
  storeysOf,
  UPPER,
  WALL_COLOUR,
} from '../../../../records/houses/house-design.ts';

/** Returns the design without empty upper storeys. */
export function withoutEmpty(design: HouseDesign): HouseDesign {
  const copy = { ...design };
  for (const key of UPPER) if (!hasContent(design[key])) delete copy[key];
  return copy;
}

export function isEmpty(design: HouseDesign) {
  return !storeysOf(design).some(hasContent);
}

function hasContent({ w = [], o = [], f = [], g = [] }: HouseLevel = {}) {
  return [w, o, f, g].some(({ length }) => length);
}

/**
 * Compares the content of two designs. Ignores the order of their entries, and treats missing values as the defaults.
 */
export function isSameHouse(one: HouseDesign, other: HouseDesign) {
  return contentOf(one) === contentOf(other);
}

function contentOf(design: HouseDesign) {
  const { wc = WALL_COLOUR, roof } = design;
  const storeys = [design, ...UPPER.map((key) => design[key] ?? {})];
  return JSON.stringify([wc, roof?.s, roof?.c, ...storeys.map(levelContent)]);
}

function levelContent({ w = [], o = [], f = [], g = [] }: HouseLevel) {
  const items = g.map(([x, y, code, turn = 0, extra = null, colour = null]) => [
    x,
    y,
    code,
    turn,
    extra,
    colour,
  ]);
  return [w, o, f, items].map((entries) => entries.map((entry) => entry.join()).sort());
}
