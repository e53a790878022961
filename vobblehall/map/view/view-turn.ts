import { slot } from '../../core/slot.ts';
import { standingChanged, zezoDraw } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { cv, plotUnder, zezoFocus } from './camera.ts';
import { GR, grR } from './projection.ts';
import { keepTurn, mRot } from './turns.ts';

/**
 * Turns the view by a quarter, to the left below 0, around the middle of the screen. The main city turns here;
 * a world that can turn too answers for itself.
 */
export const mapRotate = slot((direction: number) => {
  if (ZEZO.world) return;
  const canvas = cv();
  GR.r = grR();
  const middle = canvas && plotUnder(canvas.clientWidth / 2, canvas.clientHeight / 2);
  keepTurn(0, mRot(0) + (direction < 0 ? 3 : 1));
  GR.r = grR();
  standingChanged();
  if (middle) zezoFocus(middle.x, middle.y);
  zezoDraw();
});
