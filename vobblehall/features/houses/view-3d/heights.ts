/** The width of a cell, in metres. */
export const CELL = 1.7;
/** Heights in cells: of walls, of lowered walls, and from one floor to the next. */
export const WH = 1.5;
export const LOW_WALL_HEIGHT = 0.34;
export const LVH = 1.65;
