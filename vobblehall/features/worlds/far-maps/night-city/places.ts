/** The columns of the bay's shores. */
export const QUAY = 31.5;
export const FAR_SHORE = 66.5;
/** Cells between two streets, also beyond the map. */
export const BLOCK = 5;
/** The visible area in cells, across the screen, up and down. */
export const VISIBLE_AREA = { across: 134, up: -112, down: 196 } as const;

export type Hue = readonly [red: number, green: number, blue: number];
export const PINK: Hue = [255, 70, 200];
export const CYAN: Hue = [50, 226, 255];
export const VIOLET: Hue = [150, 96, 255];
export const AMBER: Hue = [255, 176, 90];
