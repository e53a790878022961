import { SIDE } from '../../../../records/hotel.ts';
import { roomBox, TILE } from '../../indoors/view.ts';

/** How high walls are, and how long, in the rooms' units. */
export const WALL = 118;
export const LENGTH = (SIDE * TILE) / 2;
export const BOX = roomBox(SIDE, WALL);
/** How far down the tower under the roof is seen. */
export const BELOW = 420;
/** The most pixels for each unit. */
export const LARGEST = 1.6;
