/** The column of the road to the valley. */
export const VALLEY_ROAD = 15;

/** The middle and the radii of the frozen lake, in cells. */
export const LAKE = { u: 35.8, v: 19, across: 3.3, down: 4.3 } as const;

export const HELIPAD = { u: 36, v: 28.5 } as const;

export const HUTS = [
  [2, 16.5],
  [34.2, 13.8],
  [24.5, 36.6],
  [6.5, 36.8],
  [35.4, 34.6],
] as const;
