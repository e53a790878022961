/*
 * Adds a row with a line for each boost that is running now, a line when the next job will finish
 * at once, and a button that opens the $KORL shop.
 */
import type { BoostCode } from '../../../../../records/worlds/village/boosts.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { timeUntil } from '../../../../shared/format.ts';
import { FARM, isBoostActive } from './farming.ts';

const WORDS: Partial<Record<BoostCode, string>> = {
  farm_speed: '⚡ Turbo on',
  farm_orders: '🚚 Golden trucks on',
  order_slots: '📦 Two more trucks a day',
};

export function showBoosts(place: HTMLElement) {
  const row = el('div', 'crow');
  for (const [code, text] of Object.entries(WORDS) as [BoostCode, string][]) {
    const until = FARM.d?.boosts[code];
    // An entry can outlast its boost, so having an end time is not enough: isBoostActive also
    // compares it with the city clock.
    if (until && isBoostActive(code)) row.append(el('p', 'up', `${text} · ${timeUntil(until)}`));
  }
  if (FARM.d?.instant) row.append(el('p', 'up', '⏱️ What you start next is done at once'));
  v3Btn(row, '💎 Farm boosts with $KORL', () => showScreen('korlshop'), 'ghost');
  place.append(row);
}
