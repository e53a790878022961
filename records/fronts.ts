/** Where somebody in a room looks, or the front of a piece: along x, against y, against x, along y. */
export const FRONTS = ['px', 'nz', 'nx', 'pz'] as const;
export type Front = (typeof FRONTS)[number];
