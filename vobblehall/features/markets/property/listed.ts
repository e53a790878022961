import { ISLAND } from '../../../../records/plots.ts';
import type { Plot } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Btn } from '../../../panel/kit.ts';

/** The town knows so many offers, the latest ones. */
export const KNOWN_OFFERS = 80;

/** Adds the way back from an offer. */
export function unlistButton(row: HTMLElement, id: number, what = '') {
  const unlist = (button: HTMLButtonElement) => zezoAct('empire_unlist', { p_id: id }, 'Unlisted', button);
  v3Btn(row, `Unlist ${what}`.trim(), unlist, 'ghost');
}

/** Zare Vurez counts its plots from its own corner. */
export function placeOf({ x, y }: Plot) {
  return `${x % ISLAND},${y % ISLAND}`;
}
