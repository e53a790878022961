import { paidToSupplier, type SupplyDeal } from '../../../../records/leisure/supply.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import type { Name } from '../../../core/procedures.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { askNumber } from '../../../shared/ask.ts';
import { FOOD, fHave, foodCatalogue } from '../food.ts';
import { reloadSoon } from '../streets/street-data.ts';

const MAX_AGE_MS = 10_000;

export const DEALS = createAnswerCache<SupplyDeal[]>();
export const readDeals = cachedReader(DEALS, () => rpc('empire_supply_list'), MAX_AGE_MS);

export function install() {
  clearOnPlayerChange('supply deals', DEALS);
}

export function maxDelivery({ code, left }: SupplyDeal) {
  return Math.min(left, fHave(code));
}

export function foodOf({ code }: Pick<SupplyDeal, 'code'>) {
  return foodCatalogue.byCode.get(code) ?? { icon: '📦', name: code };
}

export async function deliver(deal: SupplyDeal, button: HTMLButtonElement) {
  const isHere = placeChecker();
  button.disabled = true;
  const most = await rpc('empire_may_supply', { p_id: deal.id, p_qty: maxDelivery(deal) }).catch(cErr);
  button.disabled = false;
  if (typeof most === 'string') return toast(most);
  if (!isHere()) return;
  const each = paidToSupplier(deal.price);
  const { sell = 0 } = foodCatalogue.byCode.get(deal.code) ?? {};
  const elsewhere = sell >= each ? ` The Market Hall pays ${coins(sell)}.` : '';
  const p_qty = await askNumber({
    title: `How many ${foodOf(deal).name} do you deliver? (max ${most})`,
    text: `They pay ${coins(each)} each.${elsewhere}`,
    value: most,
    most,
    yes: 'Deliver',
  });
  if (!p_qty) return;
  await act(
    'empire_supply_deliver',
    { p_id: deal.id, p_qty },
    ({ paid }) => `📦 Delivered! +${coins(paid)}`,
    button,
  );
}

/** Runs an action for a deal, then reloads all deals. */
export async function act<N extends Name>(...action: Parameters<typeof zezoAct<N>>) {
  await zezoAct(...action);
  DEALS.at = FOOD.at = 0;
  reloadSoon();
  refreshScreen('supply');
}
