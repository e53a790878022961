/** Houses that players draw on a grid of 10 × 10 cells. Every visitor's page draws them, so the server checks them. */
import { OPENINGS, PIECES, type Piece, pieceOf } from './pieces.ts';

/** Cells per side. A cell is identified by its corner with the smallest x and y. */
export const SIDE = 10;

/** From a cell's corner, "h" runs towards greater x, "v" towards greater y. */
export type Direction = 'h' | 'v';
export type Wall = [x: number, y: number, direction: Direction, paint?: string];
/** For pictures on a wall, `work` is the id of a player's work. */
export type Opening = [x: number, y: number, direction: Direction, code: string, work?: number];
export type Floor = [x: number, y: number, code: string];
/**
 * `extra` is the model of a car, or the id of a player's work. `turn` is where the wall behind a piece is: 0 at smaller
 * y, 1 at greater y, 2 at greater x, 3 at smaller x.
 */
export type Item = [
  x: number,
  y: number,
  code: string,
  turn?: number,
  extra?: string | number | null,
  colour?: string,
];

export interface HouseLevel {
  /** Walls, openings in them, floors and items. */
  w?: Wall[];
  o?: Opening[];
  f?: Floor[];
  g?: Item[];
}

export const ROOF_STYLES = ['gable', 'hip', 'flat', 'none'] as const;
export type RoofStyle = (typeof ROOF_STYLES)[number];

export interface HouseDesign extends HouseLevel {
  /** The colour of walls without a colour of their own. */
  wc?: string;
  roof?: { s?: RoofStyle; c?: string };
  l2?: HouseLevel;
  l3?: HouseLevel;
  l4?: HouseLevel;
}

export const WALL_COLOUR = '#f1ebe0';
export const ROOF_COLOUR = '#545864';
export const UPPER = ['l2', 'l3', 'l4'] as const;
export const STOREYS = ['Ground', '1st floor', '2nd floor', '3rd floor'];
export const STOREY_LEVELS = [0, 3, 5, 7];
/** A limit, as every visitor's page draws all pieces. */
export const MAX_PIECES = 1_500;
export const CARS = ['sedan', 'suv', 'sports', 'super', 'pickup', 'hatch'];

/** Storeys from the ground up, without missing ones. */
export function storeysOf(design: HouseDesign): HouseLevel[] {
  return [design, ...UPPER.flatMap((key) => design[key] ?? [])];
}

/** Picks a design from untrusted input. Returns null if any part is invalid. */
export function readHouse(input: unknown): HouseDesign | null {
  const { wc, roof, l2, l3, l4, ...ground } = Object(input) as Record<string, unknown>;
  const storeys = [ground, l2, l3, l4].map((level) => (level === undefined ? undefined : readLevel(level)));
  const look = readRoof(roof);
  if (storeys.includes(null) || look === null || !(wc === undefined || isColour(wc))) return null;
  const [first, ...upper] = storeys as (HouseLevel | undefined)[];
  const above = UPPER.flatMap((key, index) => (upper[index] ? [[key, upper[index]] as const] : []));
  return {
    ...first,
    ...(wc !== undefined && { wc }),
    ...(look && { roof: look }),
    ...Object.fromEntries(above),
  };
}

function isColour(value: unknown): value is string {
  return typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value);
}

function readRoof(input: unknown): HouseDesign['roof'] | null {
  if (input === undefined) return undefined;
  const { s, c } = Object(input) as Record<string, unknown>;
  if (!(s === undefined || ROOF_STYLES.includes(s as RoofStyle)) || !(c === undefined || isColour(c)))
    return null;
  return { ...(s !== undefined && { s: s as RoofStyle }), ...(c !== undefined && { c }) };
}

function readLevel(input: unknown): HouseLevel | null {
  const { w = [], o = [], f = [], g = [] } = Object(input) as Record<string, unknown>;
  const level = {
    w: readAll(w, isWall, 3),
    o: readAll(o, isOpening, 3),
    f: readAll(f, isFloor, 2),
    g: readAll(g, isItem, 2),
  };
  return Object.values(level).includes(null) ? null : (level as HouseLevel);
}

/** Returns the list if all entries are valid, and no two share a position, which is their first `place` elements. */
function readAll(input: unknown, fits: (entry: unknown[]) => boolean, place: number) {
  if (!Array.isArray(input) || !input.every((entry) => Array.isArray(entry) && fits(entry))) return null;
  const places = new Set(input.map((entry: unknown[]) => entry.slice(0, place).join()));
  return places.size === input.length ? input : null;
}

function isWithin(value: unknown, most: number) {
  return Number.isInteger(value) && (value as number) >= 0 && (value as number) <= most;
}

function isSegment([x, y, direction]: unknown[]) {
  if (direction === 'h') return isWithin(x, SIDE - 1) && isWithin(y, SIDE);
  return direction === 'v' && isWithin(x, SIDE) && isWithin(y, SIDE - 1);
}

function isCell([x, y]: unknown[]) {
  return isWithin(x, SIDE - 1) && isWithin(y, SIDE - 1);
}

function isWall(entry: unknown[]) {
  return isSegment(entry) && (entry.length === 3 || (entry.length === 4 && isColour(entry[3])));
}

function isOpening(entry: unknown[]) {
  const [, , , code, work] = entry;
  if (code === 'artw') return isSegment(entry) && entry.length === 5 && isWork(work);
  return isSegment(entry) && entry.length === 4 && OPENINGS.includes(code as string);
}

function isFloor(entry: unknown[]) {
  return isCell(entry) && entry.length === 3 && pieceOf(entry[2])?.kind === 'floor';
}

/** Whether it is a player's work: a picture on an easel, or an object. */
export function isStandingWork(code: unknown) {
  return code === 'art' || code === 'obj';
}

function isWork(id: unknown) {
  return Number.isSafeInteger(id) && (id as number) > 0;
}

/** The ids of the players' works that hang or stand in a house. */
export function worksIn(design: HouseDesign) {
  return storeysOf(design).flatMap(({ o = [], g = [] }) => [
    ...o.flatMap(([, , , , work]) => work ?? []),
    ...g.flatMap(([, , code, , extra]) => (isStandingWork(code) ? Number(extra) : [])),
  ]);
}

function isItem(entry: unknown[]) {
  const [, , code, turn = 0, extra = null, colour] = entry;
  if (isStandingWork(code)) return isCell(entry) && entry.length === 5 && isWithin(turn, 3) && isWork(extra);
  const piece = pieceOf(code);
  const stands = piece?.kind === 'garden' || piece?.kind === 'furn';
  const isRight = extra === null || (code === 'g_car' && CARS.includes(extra as string));
  const mayBePainted = code === 'g_car' || (piece?.kind === 'furn' && code !== 'stairs');
  const isPainted = colour === undefined || (mayBePainted && isColour(colour));
  return isCell(entry) && entry.length <= 6 && stands && isWithin(turn, 3) && isRight && isPainted;
}

export function piecesIn(design: HouseDesign): Piece[] {
  const [wall] = PIECES;
  return storeysOf(design).flatMap(({ w = [], o = [], f = [], g = [] }) => [
    ...w.flatMap(() => wall ?? []),
    ...[
      ...o.map(([, , , code]) => code),
      ...f.map(([, , code]) => code),
      ...g.map(([, , code]) => code),
    ].flatMap((code) => pieceOf(code) ?? []),
  ]);
}

export function costOfHouse(design: HouseDesign) {
  return piecesIn(design).reduce((sum, { cost }) => sum + cost, 0);
}

export function levelOfHouse(design: HouseDesign) {
  const storey = design.l4 ? 3 : design.l3 ? 2 : design.l2 ? 1 : 0;
  return Math.max(1, STOREY_LEVELS[storey] ?? 0, ...piecesIn(design).map(({ level }) => level));
}
