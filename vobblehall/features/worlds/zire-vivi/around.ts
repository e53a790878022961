/** Cells around the fence: woods, and the street that brings the guests. */
export const AROUND = 5;
