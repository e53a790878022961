/** The direction that a person or a piece of furniture in a room faces: +x, -y, -x or +y. */
export const FRONTS = ['px', 'nz', 'nx', 'pz'] as const;
export type Front = (typeof FRONTS)[number];
