import { standingChanged, zezoDraw } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { worldNow } from '../worlds.ts';
import { cv, plotUnder, zezoFocus } from './camera.ts';
import { GR, grR } from './projection.ts';
import { keepTurn, mRot } from './turns.ts';

/** Whether the view of the shown world can be turned. */
export function mapCanTurn() {
  return worldNow()?.canTurn ?? false;
}

/** Turns the view by a quarter, to the left below 0, around the middle of the screen. */
export function mapRotate(direction: number) {
  if (!mapCanTurn()) return;
  const canvas = cv();
  GR.r = grR();
  const middle = canvas && plotUnder(canvas.clientWidth / 2, canvas.clientHeight / 2);
  keepTurn(ZEZO.world, mRot() + (direction < 0 ? 3 : 1));
  GR.r = grR();
  standingChanged();
  if (middle) zezoFocus(middle.x, middle.y);
  zezoDraw();
}
