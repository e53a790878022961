import { percent } from '../../../../../records/text.ts';
import {
  type ParkCatalogItem,
  parkRules,
  pricesOf,
  refundOf,
} from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { coins } from '../../../../panel/coins.ts';
import { ask, askNumber } from '../../../../shared/ask.ts';
import { PARK } from '../state.ts';
import { remove, setPrice } from './build.ts';
import { handChanged, selectItem } from './hand.ts';

export async function askPrice(item: ParkItem, entry: ParkCatalogItem) {
  const prices = pricesOf(entry);
  if (!prices) return;
  const wrong = `Pick a price from 0 to ${prices.most}.`;
  const price = await askNumber({
    title: `Price per guest for ${entry.name} (0 to ${prices.most} coins)`,
    text: 'Cheaper = more guests.',
    value: item.price ?? prices.first,
    least: 0,
    most: prices.most,
    tooLow: wrong,
    tooHigh: wrong,
    yes: 'Set price',
  });
  if (price === null) return;
  await setPrice(item, price, '🏷 Price set');
  handChanged();
}

/** Sets the prices that new objects start with. */
export async function setFairPrices(items: ParkItem[]) {
  for (const item of items) {
    const entry = PARK.byCode.get(item.code);
    // One message for all, as each would delay the next.
    const success = item === items.at(-1) ? '🏷 Price set' : undefined;
    await setPrice(item, (entry && pricesOf(entry)?.first) ?? 0, success);
  }
  handChanged();
}

export async function askRemove(item: ParkItem, { name, coins: price }: ParkCatalogItem) {
  // Refunds for items paid in $KORL differ from half the price in coins.
  const text =
    item.back === refundOf(price)
      ? `You get ${percent(parkRules.refund)} of the price back.`
      : `You get ${coins(item.back)} back.`;
  if (!(await ask({ title: `Remove ${name}?`, text, yes: 'Remove' }))) return;
  selectItem();
  await remove(item);
}
