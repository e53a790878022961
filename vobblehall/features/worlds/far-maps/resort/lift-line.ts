/** The distance of a cable from the middle of its lift in cells, and its height in world pixels. */
export const CABLE_SIDE = 0.225;
export const CABLE_UP = 34.3;
/** As fractions of the way from the summit to the valley. */
export const PYLONS = [0.2, 0.4, 0.6, 0.8];
