import { ls, lss } from '../../shared/device.ts';
import { ZEZO } from '../state.ts';

/** How many quarters each world's view is turned by; a world that was never turned is missing. */
export const MROT: Record<string, number> = kept();

/** A world's quarter turns, 0 to 3. */
export function mRot(world = ZEZO.world) {
  return Math.trunc(Number(MROT[world]) || 0) & 3;
}

export function keepTurn(world: number, quarters: number) {
  MROT[world] = quarters & 3;
  lss('korl-maprot', MROT);
}

function kept() {
  const turns = ls<unknown>('korl-maprot', null);
  return turns && typeof turns === 'object' && !Array.isArray(turns) ? (turns as Record<string, number>) : {};
}
