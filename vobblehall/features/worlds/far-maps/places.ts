import { XN, XO } from '../../../../records/worlds/far-maps/layout.ts';
import { rotatableGrid } from '../rotatable-grid.ts';

/** The geometry of both far maps. Neither can be rotated. */
export const {
  project: xP,
  cornersAt,
  onGround,
  layOut,
  objectAt,
  moverAt,
  facingOf,
} = rotatableGrid(5, XO, XN);

export const CORNERS = cornersAt(0.5);
