import { XN, XO } from '../../../../records/worlds/far-maps/layout.ts';
import { turningGrid } from '../turning-grid.ts';

/** Neither map turns, so both lie alike. */
export const { seen: xP, cornersAt, onGround, layOut, thingAt, moverAt, facingOf } = turningGrid(5, XO, XN);

export const CORNERS = cornersAt(0.5);
