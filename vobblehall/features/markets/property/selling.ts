import type { PlotTile } from '../../../../records/city.ts';
import { taxes } from '../../../../records/money/taxes.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { korlSale } from '../../../../records/wallet/payments.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { solutions } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { askNumber } from '../../../shared/ask.ts';
import { dueToPartners } from '../../land/building-rules.ts';
import { isSelected } from '../../land/card.ts';
import { clampToRange, fairRange, type Range } from '../../money/fair-prices.ts';
import { korlFor, pricesFor, priceTxt } from './prices.ts';

export async function v3SellPrompt(tile: PlotTile, button?: HTMLButtonElement) {
  const { x, y } = tile;
  const range = await pricesFor(tile);
  // The player may have selected another plot meanwhile.
  if (!isSelected(tile)) return;
  const hasWallet = Boolean(ZEZO.me?.wallet);
  // Land on Zare Vurez is only traded for $KORL.
  const price = x < ISLAND ? await askCoins(tile, hasWallet, range.coins) : 0;
  if (price === null) return;
  if (!hasWallet && !price) {
    const action = solutions.no_wallet?.()?.action;
    return toast('Link your wallet (Holder perks) to sell for $KORL.', false, action);
  }
  const korl = hasWallet ? await askKorl(price, range.korl) : 0;
  if (korl === null) return;
  if (!price && !korl) return toast('Set a price in coins or $KORL.');
  const offer = { p_x: x, p_y: y, p_price: price, p_korl: korl || null };
  const message = `🏷️ Listed for ${priceTxt({ price, korl })}. Everyone can see it in the Property market.`;
  const tip = hasWallet ? '' : ' Tip: link your wallet (Holder perks) so buyers can also pay you in $KORL.';
  await zezoAct('empire_list_sale2', offer, message + tip, button);
}

/** Tells what the seller has to pay back to partners, even if the sale brings no coins. */
export function partnersShareText(tile: PlotTile) {
  const due = dueToPartners(tile);
  return due ? ` Its partners get ${coins(due)} back from you when it is sold.` : '';
}

function askCoins(tile: PlotTile, hasWallet: boolean, range: Range) {
  return askNumber({
    title: `Price in city coins for this plot${tile.item ? ' and its building' : ''}?`,
    text: `(Leave empty to sell for $KORL only.)\n${fairRange(range)} ${taxes.sale}% of it goes to the city.${partnersShareText(tile)}`,
    ...range,
    empty: 0,
    yes: hasWallet ? 'Next' : 'Sell',
  });
}

function askKorl(price: number, range: Range) {
  const value = clampToRange(korlFor(price) ?? 0, range);
  return askNumber({
    title: price ? 'Also accept $KORL?' : 'Price in $KORL?',
    text: `${fairRange(range)} It goes straight to your linked wallet (${korlSale.fee}% fee: ${korlSale.treasury}% treasury, ${korlSale.burned}% burned).${price ? '\nLeave empty for coins only.' : ''}`,
    ...(price && { value }),
    ...range,
    empty: 0,
    yes: 'Sell',
  });
}
