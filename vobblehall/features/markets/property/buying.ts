import { taxes } from '../../../../records/money/taxes.ts';
import type { PlotListing } from '../../../../records/town.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { plotsOf } from '../../../map/buildings/large-buildings.ts';
import { whyNotOwn } from '../../../map/plots/land-for-sale.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Load } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { thisOne } from '../../land/building-names.ts';
import { itemOf, v3HoldLock } from '../../land/building-rules.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';

/** Returns why the player can't take an offer, by the city's own rules of sale. Undefined if they can. */
export function whyNotTake({ x, y, item: code }: PlotListing) {
  const { me } = ZEZO;
  const item = code ? itemOf(code) : null;
  if (!me) return;
  if (item && me.level < item.lvl) return `🔒 Level ${item.lvl}`;
  if (item && v3HoldLock(item)) return cErr('holder_only');
  const refusal = whyNotOwn(plotsOf({ x, y }, item?.size ?? 1));
  if (refusal) return cErr(refusal);
}

/** The coins that are reserved for a first shop can also pay for another player's. */
export function isShop({ item }: PlotListing) {
  return item !== null && itemOf(item).kind === 'biz';
}

/**
 * Adds a button for each coin that the seller accepts, or the reason why the player can't buy. Calls `done` after each
 * attempt.
 */
export function plotBuyBtns(
  row: HTMLElement,
  listing: PlotListing,
  name: string,
  seller: string,
  done?: (isBought: boolean) => void,
) {
  const { id, price, korl, shared } = listing;
  const refusal = whyNotTake(listing);
  if (refusal) {
    row.append(el('small', null, refusal));
    return;
  }
  const label = `Buy ${thisOne(name)} from ${seller}`;
  if (price > 0)
    v3Btn(row, `Buy ${coins(price)}`, async (button) => {
      try {
        await rpc('empire_may_buy', { p_id: id });
      } catch (error) {
        void readAgain();
        done?.(false);
        return refuse(error);
      }
      const title = `${label} for ${coins(price)}?`;
      const partners = shared ? ` Partners get ${shared}% of the rent.` : '';
      const text = `${taxes.sale}% goes to the city.${partners}`;
      if (!(await confirmPayment(price, { title, text, yes: 'Buy' }, isShop(listing)))) return;
      const isBought = await zezoAct('empire_buy_listing', { p_id: id }, "🏡 It's yours!", button);
      if (isBought) confetti();
      else void readAgain();
      done?.(Boolean(isBought));
    });
  if (!korl) return;
  const pay = async (button: HTMLButtonElement) => {
    const paid = await korlPay('plot', { listing: id }, button, "🏡 It's yours! Paid in $KORL.", label);
    void readAgain();
    done?.(Boolean(paid));
  };
  v3Btn(row, `💎 ${pts(korl)} $KORL`, pay, price > 0 ? 'ghost' : '');
}

/** Another player may have been faster. */
function readAgain() {
  V3.at = 0;
  return v3Load(true);
}
