import { buildingsChanged, zezoDraw } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { worldNow } from '../worlds.ts';
import { cv, plotUnder, zezoFocus } from './camera.ts';
import { GR, grR } from './projection.ts';
import { mRot, storeTurn } from './turns.ts';

export function mapCanTurn() {
  return worldNow()?.canTurn ?? false;
}

/** Rotates the view by a quarter around the middle of the screen, to the left if `direction` is negative. */
export function mapRotate(direction: number) {
  if (!mapCanTurn()) return;
  const canvas = cv();
  GR.r = grR();
  const middle = canvas && plotUnder(canvas.clientWidth / 2, canvas.clientHeight / 2);
  storeTurn(ZEZO.world, mRot() + (direction < 0 ? 3 : 1));
  GR.r = grR();
  buildingsChanged();
  if (middle) zezoFocus(middle.x, middle.y);
  zezoDraw();
}
