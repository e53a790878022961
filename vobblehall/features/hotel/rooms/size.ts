import { ROOM_SIDE } from '../../../../records/hotel.ts';
import { roomBox, TILE } from '../../indoors/view.ts';

/** The size of the walls, in room units. */
export const WALL = 118;
export const LENGTH = (ROOM_SIDE * TILE) / 2;
export const BOX = roomBox(ROOM_SIDE, WALL);
/** The visible height of the facade below the roof terrace. */
export const FACADE_HEIGHT = 420;
/** The largest scale, in pixels per room unit. */
export const MAX_SCALE = 1.6;
