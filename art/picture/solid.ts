export type Point = readonly [number, number, number];

export interface Lamp {
  readonly place: Point;
  readonly reach: number;
  readonly color: Point;
}

/** What the renderer draws: triangles, and the lamps that light them by night. */
export interface Solid {
  readonly vertices: ArrayLike<number>;
  readonly lamps: readonly Lamp[];
  /** Half the side of the ground it stands on; its shadow fades out beyond. 0 draws no ground at all. */
  readonly lot: number;
}

/** Position, normal, colour, glow, pattern coordinates, pattern, its size, gloss and chance. */
export const FLOATS_PER_VERTEX = 18;
export const PATTERN_OFFSET = 14;
