/** Where the lifts' cables run: from their middle to each side in cells, and above the ground in world pixels. */
export const CABLE_SIDE = 0.225;
export const CABLE_UP = 34.3;
/** Between the summit and the valley. */
export const PYLONS = [0.2, 0.4, 0.6, 0.8];
