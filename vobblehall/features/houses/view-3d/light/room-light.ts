/*
 * Computes lamplight and shade for a whole house on the processor and stores them in one texture,
 * with light in the colour channels and shade in alpha. For each storey, `show` sums up ceiling
 * lamps and the lamps of standing pieces in floating point, dims them by the walls in between, and
 * packs the result into the layer of the storey's index. Positions are in cells, with the margin
 * added before they become texture points.
 */
import { DataArrayTexture, LinearFilter } from 'three';
import { allCells } from '../../drawing/rooms.ts';
import type { Instance } from '../instances.ts';
import { METRES, type Shape } from '../shape.ts';
import type { Storey } from '../storeys.ts';
import { MARGIN } from '../surface.ts';
import { reachOf } from './reach.ts';

/** Points per cell, and along each side with the margin around the lot. */
const POINTS_PER_CELL = 8;
const SIDE = (10 + 2 * MARGIN) * POINTS_PER_CELL;
const POINTS = SIDE * SIDE;
/** The reach of a ceiling lamp in cells, and its colour. */
const REACH = 2.6;
const WARM = [0.15, 0.098, 0.052] as const;
/** The brightness of a piece's lamps, relative to its picture on the map. */
const LAMP = 0.55;
/** The fraction of light that windows let through. */
const TRANSPARENCY: Record<string, number> = { window: 0.7, wtall: 0.75, wround: 0.5, glass: 0.95 };

interface Lamp {
  x: number;
  z: number;
  reach: number;
  colour: readonly [number, number, number];
}

export type Standing = readonly [shape: Shape, copy: Instance];

/**
 * The light of all lamps, and the shade of walls and furniture: a texture for each storey, seen from above. Shaders
 * look up the light there, so a hundred lamps cost as little as one.
 */
export class RoomLight {
  /**
   * Four channels for each point, times four layers. A storey's index must therefore be from 0 to
   * 3.
   */
  private readonly data = new Uint8Array(4 * 4 * POINTS);
  readonly texture = new DataArrayTexture(this.data, SIDE, SIDE, 4);

  constructor() {
    this.texture.magFilter = LinearFilter;
    this.texture.minFilter = LinearFilter;
  }

  show(house: readonly { storey: Storey; standing: readonly Standing[] }[]) {
    // Layers of storeys that the new house lacks would otherwise keep their old light.
    this.data.fill(0);
    for (const { storey, standing } of house) this.showStorey(storey, standing);
    this.texture.needsUpdate = true;
  }

  private showStorey(storey: Storey, standing: readonly Standing[]) {
    const light = new Float32Array(3 * POINTS);
    const passes = passagesOf(storey);
    for (const lamp of [...ceilingLamps(storey), ...standing.flatMap(lampsOf)]) shine(light, lamp, passes);
    const shade = shadeOf(storey, standing);
    const first = 4 * POINTS * storey.index;
    for (let point = 0; point < POINTS; point++) {
      // The square root leaves finer steps for dim light. A sum of 1 becomes the root of 0.25, so
      // 0.5, stored as 127. Sums from 4 up become 255; without the limit, the byte would wrap
      // around to a dark value.
      for (let channel = 0; channel < 3; channel++)
        this.data[first + 4 * point + channel] =
          255 * Math.min(1, Math.sqrt((light[3 * point + channel] ?? 0) / 4));
      this.data[first + 4 * point + 3] = 255 * (shade[point] ?? 0);
    }
  }
}

function ceilingLamps({ rooms }: Storey): Lamp[] {
  return allCells()
    .filter(([x, y]) => rooms.isRoom(x, y))
    .map(([x, y]) => ({ x: x + 0.5, z: y + 0.5, reach: REACH, colour: WARM }));
}

/**
 * Turns each lamp's place with its piece and converts metres to cells. After one quarter turn, a
 * lamp at the front ends up at greater x. Small lamps still reach 1.2 cells.
 */
export function lampsOf([{ lamps }, { x, y, z, quarters = 0 }]: Standing) {
  const [cosine, sine] = [Math.cos((quarters * Math.PI) / 2), Math.sin((quarters * Math.PI) / 2)];
  return lamps.map(({ place: [right, up, front], reach, color }) => ({
    x: x + (right * cosine + front * sine) / METRES,
    y: y + up / METRES,
    z: z + (front * cosine - right * sine) / METRES,
    reach: Math.max(1.2, (2 * reach) / METRES),
    colour: [LAMP * color[0], LAMP * color[1], LAMP * color[2]] as const,
  }));
}

type Passages = (x: number, y: number, direction: 'h' | 'v') => number;

/**
 * Returns how much light passes an edge between cells: 1 without a wall, 0 through a plain wall or
 * an opening that isn't listed in `TRANSPARENCY`, and 0.7 through a `window`.
 */
function passagesOf({ w, o }: Storey): Passages {
  const openings = new Map(
    o.map(([x, y, direction, code]) => [`${x} ${y} ${direction}`, TRANSPARENCY[code] ?? 0]),
  );
  const walls = new Map(
    w.map(([x, y, direction]) => [key(x, y, direction), openings.get(`${x} ${y} ${direction}`) ?? 0]),
  );
  return (x, y, direction) => walls.get(key(x, y, direction)) ?? 1;
}

/**
 * Packs an edge into one number, as this is looked up for every point and lamp. The `h` edge at 3
 * 2 gives 87, the `v` edge 86. Keys stay distinct while x spans fewer than 20 cells.
 */
function key(x: number, y: number, direction: 'h' | 'v') {
  return (x + 20 * y) * 2 + Number(direction === 'h');
}

function shine(light: Float32Array, { x, z, reach, colour }: Lamp, passes: Passages) {
  // Limits the loops to the square around the lamp, cut off at the texture's borders.
  const from = (middle: number) => Math.max(0, Math.floor((middle - reach + MARGIN) * POINTS_PER_CELL));
  const to = (middle: number) => Math.min(SIDE, Math.ceil((middle + reach + MARGIN) * POINTS_PER_CELL));
  for (let row = from(z); row < to(z); row++)
    for (let column = from(x); column < to(x); column++) {
      const [u, v] = [(column + 0.5) / POINTS_PER_CELL - MARGIN, (row + 0.5) / POINTS_PER_CELL - MARGIN];
      // Falls from 1 at the lamp to 0 at its reach. At half the reach it is 0.75, which gives a
      // strength of 0.5625 when squared. Walls are only traced for points within reach.
      const near = 1 - ((u - x) ** 2 + (v - z) ** 2) / reach ** 2;
      const strength = near > 0 ? near * near * wayThrough(passes, x, z, u, v) : 0;
      if (!strength) continue;
      const first = 3 * (row * SIDE + column);
      for (let channel = first; channel < first + 3; channel++)
        light[channel] = (light[channel] ?? 0) + strength * (colour[channel - first] ?? 0);
    }
}

/** The fraction of light that reaches one point from another, through the walls between them. */
function wayThrough(passes: Passages, fromX: number, fromZ: number, toX: number, toZ: number) {
  let share = 1;
  const [across, down] = [toX - fromX, toZ - fromZ];
  // Visits each whole x on the way and finds the `v` wall crossed there; the next loop does the
  // same for `h` walls. From 2.5 2.5 to 4.5 3.5, the line meets `v` walls 3 2 and 4 3, then `h`
  // wall 3 3. It stops once no light is left. The check of `across` avoids a division by zero.
  for (let x = Math.ceil(Math.min(fromX, toX)); share && x <= Math.max(fromX, toX); x++)
    if (across) share *= passes(x, Math.floor(fromZ + (down * (x - fromX)) / across), 'v');
  for (let z = Math.ceil(Math.min(fromZ, toZ)); share && z <= Math.max(fromZ, toZ); z++)
    if (down) share *= passes(Math.floor(fromX + (across * (z - fromZ)) / down), z, 'h');
  return share;
}

/** Computes the ambient occlusion in corners and under furniture. */
function shadeOf({ w }: Storey, standing: readonly Standing[]) {
  const shade = new Float32Array(POINTS);
  const fill = (left: number, top: number, right: number, bottom: number) => {
    for (let row = place(top); row < place(bottom); row++)
      for (let column = place(left); column < place(right); column++) shade[row * SIDE + column] = 1;
  };
  for (const [x, y, direction] of w)
    if (direction === 'h') fill(x, y - 0.13, x + 1, y + 0.13);
    else fill(x - 0.13, y, x + 0.13, y + 1);
  for (const [shape, { x, z, quarters = 0 }] of standing) {
    const [wide, deep] = reachOf(shape, quarters);
    fill(x - wide, z - deep, x + wide, z + deep);
  }
  // Blurring rows and then columns spreads the shade in both directions, at less cost than one
  // square blur.
  return soften(soften(shade, 1), SIDE);
}

function place(at: number) {
  return Math.min(SIDE, Math.max(0, Math.round((at + MARGIN) * POINTS_PER_CELL)));
}

/** Blurs the shade along rows (`step` is 1) or columns. */
function soften(shade: Float32Array, step: number) {
  return shade.map((own, at) => {
    const neighbours = (away: number) => (shade[at - away * step] ?? 0) + (shade[at + away * step] ?? 0);
    // The weights 3, 2, 2, 1 and 1 add up to 9, so even shade stays as it is. Across a straight
    // edge, the shade falls in steps of 8/9, 6/9, 3/9 and 1/9. `map` reads the old values
    // throughout, so the blur doesn't feed on its own results.
    return (3 * own + 2 * neighbours(1) + neighbours(2)) / 9;
  });
}
