/**
 * Voxel models that players make and see in the city: a byte per cell in memory, run-length encoded text when stored.
 * Every visitor's page draws them, so the page and the server share these checks.
 */
export const MATERIALS = ['matte', 'glass', 'metal', 'gold', 'neon', 'wood', 'stone'] as const;
export type Material = (typeof MATERIALS)[number];
export type VoxelPair = [colour: string, material: Material];
type VoxelSize = [x: number, y: number, z: number];

/** The sizes of objects, and of buildings on 2 × 2 and 3 × 3 plots, with eight cells per plot side. */
export const MODEL_SIZES = { object: [20, 20, 26], 2: [16, 16, 44], 3: [24, 24, 60] } satisfies Record<
  string,
  VoxelSize
>;

export interface VoxelModel {
  X: number;
  Y: number;
  Z: number;
  /** Cells in the order x, y, z. 0 is empty, other values are indices into `p`. */
  d: Uint8Array;
  /** The palette. Only ever append to it, as copies may share it. The first entry stays empty. */
  p: (VoxelPair | null)[];
}

export interface VoxelText {
  s: VoxelSize;
  p: VoxelPair[];
  /** Runs of cells: a letter for the pair or a dot for empty cells, then the length unless it is 1. */
  d: string;
}

const MAX_PAIRS = 51;
export const VXA = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ';

export function vxNew(X: number, Y: number, Z: number): VoxelModel {
  return { X, Y, Z, d: new Uint8Array(X * Y * Z), p: [null] };
}

function isInside({ X, Y, Z }: VoxelModel, x: number, y: number, z: number) {
  return x >= 0 && y >= 0 && z >= 0 && x < X && y < Y && z < Z;
}

export function vxGet(model: VoxelModel, x: number, y: number, z: number) {
  return isInside(model, x, y, z) ? (model.d[(z * model.Y + y) * model.X + x] ?? 0) : 0;
}

export function vxSet(model: VoxelModel, x: number, y: number, z: number, value: number) {
  const [column, row, layer] = [Math.round(x), Math.round(y), Math.round(z)];
  if (isInside(model, column, row, layer)) model.d[(layer * model.Y + row) * model.X + column] = value;
}

/** Returns the index of a pair, and adds it if it is new. If the palette is full, returns the last index. */
export function vxPal({ p }: VoxelModel, colour: string, material: Material = 'matte') {
  const hex = colour.toLowerCase();
  const existing = p.findIndex((pair) => pair?.[0] === hex && pair[1] === material);
  if (existing > 0) return existing;
  return p.length > MAX_PAIRS ? MAX_PAIRS : p.push([hex, material]) - 1;
}

export function vxCopy(model: VoxelModel): VoxelModel {
  return { ...model, d: model.d.slice(), p: [...model.p] };
}

/** A pseudo-random number from 0 to 1 that only depends on the position, so pictures look the same everywhere. */
export function vxHash(x: number, y: number, z: number) {
  let hash = (x * 374761393 + y * 668265263 + z * 2147483647) | 0;
  hash ^= hash >>> 13;
  // Not `Math.imul`: existing pictures depend on the bits that this product loses.
  hash = (hash * 1274126177) | 0;
  return ((hash ^ (hash >>> 16)) >>> 0) / 4294967296;
}

export function vxRGB(colour: string): [red: number, green: number, blue: number] {
  const digits = (colour || '#888').replace('#', '');
  const six = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  const channel = (from: number) => Number.parseInt(six.slice(from, from + 2), 16) || 0;
  return [channel(0), channel(2), channel(4)];
}

/** The smallest and the largest coordinates of filled cells. Null if the model is empty. */
export function vxBounds({ X, Y, d }: VoxelModel) {
  const low = [Infinity, Infinity, Infinity];
  const high = [-1, -1, -1];
  d.forEach((value, index) => {
    if (!value) return;
    const place = [index % X, Math.floor(index / X) % Y, Math.floor(index / (X * Y))];
    place.forEach((at, axis) => {
      low[axis] = Math.min(low[axis] as number, at);
      high[axis] = Math.max(high[axis] as number, at);
    });
  });
  const bounds = [...low, ...high] as [number, number, number, number, number, number];
  return bounds[3] < 0 ? null : bounds;
}

export function vxEnc({ X, Y, Z, d, p }: VoxelModel): VoxelText {
  const used = [...new Set(d)].filter(Boolean).sort((one, other) => one - other);
  const letters = new Map([[0, '.'], ...used.map((pair, index) => [pair, VXA.charAt(index)] as const)]);
  let text = '';
  for (let from = 0, to = 0; from < d.length; from = to) {
    while (to < d.length && d[to] === d[from]) to++;
    text += `${letters.get(d[from] as number)}${to - from > 1 ? to - from : ''}`;
  }
  return { s: [X, Y, Z], p: used.map((pair) => p[pair] as VoxelPair), d: text };
}

const VXDC = new WeakMap<VoxelText, VoxelModel>();

/** Decodes a stored model. The result is cached and shared, so copy it before you change it. */
export function vxDec(text: VoxelText): VoxelModel {
  const cached = VXDC.get(text);
  if (cached) return cached;
  const model = vxNew(...text.s);
  model.p.push(...(text.p ?? []));
  let cell = 0;
  for (const [, letter = '', length] of (text.d ?? '').matchAll(/(.)(\d*)/gs)) {
    const end = cell + Number(length || 1);
    model.d.fill(VXA.indexOf(letter) + 1, cell, end);
    cell = end;
    if (cell >= model.d.length) break;
  }
  VXDC.set(text, model);
  return model;
}

/** Picks a model from untrusted input. Returns null if it is invalid. */
export function readVoxels(input: unknown): VoxelText | null {
  const { s, p, d } = Object(input) as Record<string, unknown>;
  const size = Object.values(MODEL_SIZES).find(
    (dimensions) => Array.isArray(s) && dimensions.join() === s.join(),
  );
  const isFull = size && typeof d === 'string' && d.length <= size[0] * size[1] * size[2];
  if (!isFull || !/^[.\d]*[a-z][.a-z\d]*$/i.test(d)) return null;
  if (!Array.isArray(p) || p.length > MAX_PAIRS || !p.every(isPair)) return null;
  return { s: [...size] as VoxelSize, p: p.map(([colour, material]) => [colour, material]), d };
}

function isPair(input: unknown): input is VoxelPair {
  if (!Array.isArray(input) || input.length !== 2) return false;
  const [colour, material] = input;
  return typeof colour === 'string' && /^#[0-9a-f]{6}$/.test(colour) && MATERIALS.includes(material);
}
