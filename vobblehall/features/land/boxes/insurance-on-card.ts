import type { PlotTile } from '../../../../records/city.ts';
import { canInsure, INSURANCE_WEEKS, type InsuranceInfo } from '../../../../records/land/insurance.ts';
import { rpc } from '../../../core/backend.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate } from '../../../shared/format.ts';
import { isFixed, itemOf, v3HoldLock } from '../building-rules.ts';
import { addToCard } from '../card.ts';
import { whyNotPay } from '../new-land/paying.ts';
import { clearPlotAnswer, plotAnswer } from '../plot-answers.ts';

/** Shows on the player's own buildings whether they are insured, and sells insurance. */
export function install() {
  CERR.repair_first = 'Repair the building first, then insure it.';
  CERR.no_insurance = 'Only homes and businesses in the city can be insured.';
  addToCard('insurance', (card, tile) => {
    if (!isInsurable(tile)) return;
    const insurance = plotAnswer('insurance', tile, (place) => rpc('empire_insurance_of', place));
    if (insurance) showInsurance(card, tile, insurance);
  });
}

/** Whether a building is the player's own and can be insured, now or after a repair. */
export function isInsurable(tile: PlotTile) {
  const isOwn = !ZEZO.world && v3Mine(tile) && !isFixed(tile);
  return isOwn && Boolean(tile.item) && canInsure(itemOf(tile.item ?? ''));
}

function showInsurance(card: HTMLElement, tile: PlotTile, { until, price }: InsuranceInfo) {
  const { x, y, damaged_at } = tile;
  // Damage is covered if the building was insured when it happened.
  const at = damaged_at ? Date.parse(damaged_at) : cityNow();
  const isInsured = until !== null && Date.parse(until) > at;
  const loss = v3HoldLock(itemOf(tile.item ?? '')) ? '' : ' and the building earns nothing until you pay it';
  const text = isInsured
    ? `🛡️ Insured until ${fmtDate(until)}. Fire, leaks and storm damage are repaired for free.`
    : `🛡️ Not insured. If a fire, leak or storm hits, the repair is on you${loss}.`;
  card.append(el('p', null, text));
  if (damaged_at) {
    if (!isInsured) card.append(el('p', null, 'Repair it first, then you can insure it.'));
    return;
  }
  const row = el('div', 'crow');
  card.append(row);
  for (const weeks of INSURANCE_WEEKS) {
    const time = `${weeks} week${weeks > 1 ? 's' : ''}`;
    const insure = async (button: HTMLButtonElement) => {
      const order = { p_x: x, p_y: y, p_weeks: weeks, p_price: weeks * price };
      if (await zezoAct('empire_insure', order, '🛡️ Insured', button)) clearPlotAnswer('insurance', tile);
    };
    const label = `${isInsured ? 'Extend' : 'Insure'} ${time} · ${coins(weeks * price)}`;
    const button = v3Btn(row, label, insure, 'ghost');
    disableFor(button, whyNotPay(weeks * price));
  }
}
