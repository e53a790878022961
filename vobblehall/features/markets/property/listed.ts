import { ISLAND } from '../../../../records/plots.ts';
import type { Plot } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Btn } from '../../../panel/kit.ts';

/** The number of offers that the city details contain. Older ones are left out. */
export const MAX_LISTED = 80;

export function unlistButton(row: HTMLElement, id: number, name = '') {
  const unlist = (button: HTMLButtonElement) => zezoAct('empire_unlist', { p_id: id }, 'Unlisted', button);
  v3Btn(row, `Unlist ${name}`.trim(), unlist, 'ghost');
}

/** Zare Vurez has coordinates of its own. */
export function placeOf({ x, y }: Plot) {
  return `${x % ISLAND},${y % ISLAND}`;
}
