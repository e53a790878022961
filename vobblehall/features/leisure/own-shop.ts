import { type Food, type ShopListing, shopRules } from '../../../records/leisure/food.ts';
import { taxes } from '../../../records/money/taxes.ts';
import { korlSale } from '../../../records/wallet/payments.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { choiceOf, v3Btn } from '../../panel/kit.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { updateFilled } from '../../panel/updatable-parts.ts';
import { askNumber } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { FOOD, fHave, foodCatalogue, STALLS } from './food.ts';
import { foodPicture } from './food-parts.ts';

/** The suggested price, as a multiple of the counter's. */
const GOOD_PRICE = 1.3;

let currency: ShopListing['currency'] = 'coins';

export function fillShop(place: HTMLElement) {
  const open = STALLS.d?.filter(({ mine }) => mine).length ?? 0;
  place.append(el('h4', 'cqh', 'Open your shop'), el('p', null, ABOUT));
  if (!FOOD.d?.has_shop) {
    place.append(el('p', 'cnone', 'Own a business or a Village home to open a shop.'));
    return;
  }
  const goods = foodCatalogue.foods.filter(({ code }) => fHave(code) > 0);
  if (!goods.length) return place.append(el('p', null, 'Your pantry is empty.'));
  const currencies = [
    ['coins', 'For coins'],
    ['korl', 'For $KORL'],
  ] as const;
  const choose = (chosen: typeof currency) => {
    currency = chosen;
    updateFilled();
  };
  const grid = el('div', 'cgoods');
  grid.append(...goods.map(goodTile));
  for (const tile of grid.querySelectorAll('button')) disableFor(tile, whyNotSell(open));
  place.append(choiceOf('Paid in', currencies, currency, choose), grid);
}

/** The error code that explains why the player can't add an offer. */
export function whyNotSell(open: number) {
  if (open >= shopRules.mostListings) return 'shop_full';
  return currency === 'korl' && ZEZO.me?.wallet === null && 'no_wallet';
}

const ABOUT = `Sell food, seeds or fertilizer from your pantry to other players, for coins or $KORL. You pick the price. You get ${100 - taxes.sale}%, ${taxes.sale}% goes to the city (coins) or is split ${korlSale.treasury}% treasury, ${korlSale.burned}% burned ($KORL).`;

/** One of the player's own offers, among the other shops. */
export function ownRow({ id, code, qty, price, currency: paidIn }: ShopListing) {
  const food = foodCatalogue.byCode.get(code) ?? { icon: '📦', name: code };
  const row = el('section', 'cbox cgood');
  const each = paidIn === 'korl' ? `${pts(price)} $KORL` : coins(price);
  row.append(foodPicture(food, qty), el('b', null, food.name), el('small', null, `${each} each`));
  const close = async (button: HTMLButtonElement) => {
    if (await zezoAct('empire_shop_unlist', { p_id: id }, 'Back in your pantry', button)) showNew();
  };
  v3Btn(row, 'Close', close, 'ghost');
  return row;
}

function showNew() {
  STALLS.at = FOOD.at = 0;
  refreshScreen('hall2');
}

function goodTile(food: Food) {
  const tile = el('button', 'cq');
  tile.type = 'button';
  tile.append(foodPicture(food, fHave(food.code)), el('b', null, food.name));
  tile.onclick = () => offerFood(food);
  return tile;
}

async function offerFood({ code, name, sell }: Food) {
  const have = fHave(code);
  const most = Math.min(have, shopRules.mostPieces);
  const p_qty = await askNumber({
    title: `How many ${name}?`,
    text: `You have ${have}.`,
    value: most,
    most,
  });
  if (!p_qty) return;
  const p_price = await askNumber({
    title: `Price per item in ${currency === 'korl' ? '$KORL' : 'coins'}?`,
    text: sell ? `The city counter pays ${coins(sell)}.` : '',
    // Seeds and fertiliser cost $KORL, so the counter has no price for them.
    ...(sell && { value: suggestedPrice(sell) }),
    most: shopRules.mostPrice,
    yes: 'Sell',
  });
  if (!p_price) return;
  const offer = { p_code: code, p_qty, p_price, p_currency: currency };
  if (await zezoAct('empire_shop_list', offer, `🏪 Your ${name} is in your shop`)) showNew();
}

export function suggestedPrice(sell: number) {
  const inCoins = GOOD_PRICE * sell;
  const rate = currency === 'korl' ? (FOOD.d?.korl_coins ?? inCoins) : 1;
  return Math.max(1, Math.round(inCoins / rate));
}
