/*
 * Lets the player trade food with the city and with other players on one screen. The chosen
 * quantity in `pieces` decides both the price on a tile and what a tap does, so changing it
 * redraws the tiles. Purchases in coins go through `buyFood` and are shown by redrawing, while
 * those in $KORL wait for a payment and then have the food and the shops read again. Selling is
 * left to the shared helpers for the pantry.
 */
import type { Food, ShopListing } from '../../../records/leisure/food.ts';
import { toast } from '../../core/message.ts';
import { verified } from '../../core/player.ts';
import { sfx } from '../../core/sounds.ts';
import { coins } from '../../panel/coins.ts';
import { choiceOf, v3Btn, v3Head } from '../../panel/kit.ts';
import { rise } from '../../panel/rise.ts';
import { refreshScreen, showScreen } from '../../panel/screens.ts';
import { updateFilled } from '../../panel/updatable-parts.ts';
import { askNumber } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { korlPay } from '../wallet/payments/korl-pay.ts';
import { canPayKorl } from '../wallet/wallet-here.ts';
import { FOOD, fHave, foodCatalogue, STALLS } from './food.ts';
import { askToSell, foodPicture, sellNow, withFood } from './food-parts.ts';
import { fillShop, ownRow } from './own-shop.ts';
import { buyFood } from './shopping.ts';

/** The server accepts no larger orders. */
const MAX_ORDER = 10_000;

export function screen(body: HTMLElement) {
  v3Head(body, '🏪 Market Hall', 'Sell your catch and harvest, buy food, visit player shops');
  withFood(body, fill, () => refreshScreen('hall2'));
}

function fill(place: HTMLElement) {
  quantityChoice(place);
  showCounter(place);
  showStalls(place);
  // Comes after the goods, so that these don't move under the finger when the player buys.
  showSales(place);
  if (verified()) fillShop(place);
}

/** The quantity that each tap buys or sells. With 0, it asks first. */
let pieces = 0;

function quantityChoice(place: HTMLElement) {
  const counts = [0, 1, 5, 10].map((count) => [count, count ? `× ${count}` : 'Ask me'] as const);
  const choose = (count: number) => {
    pieces = count;
    // The tiles hold prices for the old quantity and have to be built again.
    updateFilled();
  };
  place.append(choiceOf('How many with each tap', counts, pieces, choose));
}

function showCounter(place: HTMLElement) {
  // Leaves out foods that the city doesn't sell, which have no price to buy at.
  const counter = foodCatalogue.foods.flatMap((food) => (food.buy ? counterTile(food, food.buy) : []));
  place.append(
    el('h4', 'cqh', 'The city counter'),
    el('p', null, 'The city always buys at a fair price and sells the basics. Sell from your pantry.'),
    gridOf(counter),
  );
}

function showSales(place: HTMLElement) {
  const owned = foodCatalogue.foods.filter(({ code, sell }) => sell && fHave(code) > 0);
  if (!owned.length) return;
  place.append(el('h4', 'cqh', 'The city counter pays'), gridOf(owned.map(saleTile)));
  v3Btn(place, '📦 Restaurants pay more', () => showScreen('supply'), 'ghost');
}

function showStalls(place: HTMLElement) {
  const own = (STALLS.d ?? []).filter(({ mine }) => mine);
  // Sold-out shops of others are hidden, but the player's own stay in the list.
  const stalls = (STALLS.d ?? []).filter(({ mine, qty }) => !mine && qty > 0);
  place.append(el('h4', 'cqh', 'Player shops'), ...own.map(ownRow));
  if (stalls.length) place.append(gridOf(stalls.map(stallTile)));
  else if (!own.length)
    place.append(el('p', null, 'No shops yet. Own a business or a Village home and open yours below.'));
}

function gridOf(tiles: HTMLElement[]) {
  const grid = el('div', 'cgoods');
  grid.append(...tiles);
  return grid;
}

function counterTile(food: Food, price: number) {
  // When the quantity is asked later, the tile shows the price of one piece. With 5 pieces at 30
  // coins it shows 150.
  const count = pieces || 1;
  const line = `sell ${coins(food.sell * count)}`;
  return goodTile(food, `Buy ${coins(price * count)}`, line, (tile) => buy(tile, food, { price }));
}

function stallTile(stall: ShopListing) {
  const { code, qty, seller, price, currency } = stall;
  // Keeps a listing usable if the catalogue lacks its food: the code serves as the name.
  const food = foodCatalogue.byCode.get(code) ?? { code, icon: '📦', name: code };
  // Never more than the stock: with 3 left and 10 chosen, the tile shows the price of 3.
  const count = Math.min(qty, pieces || 1);
  // This price is for one piece, because `buyForKorl` asks for the number whatever `pieces` says.
  if (currency === 'korl')
    return goodTile(food, `${pts(price)} $KORL`, `×${qty} · ${seller}`, () => buyForKorl(stall, food.name));
  return goodTile(food, coins(price * count), `×${qty} · ${seller}`, (tile) =>
    buy(tile, food, { price, stall }),
  );
}

type FoodLabel = Pick<Food, 'code' | 'icon' | 'name'>;

/**
 * Passes the tile itself to `press`, so that effects can rise from the place that was tapped.
 */
function goodTile(food: FoodLabel, price: string, line: string, press: (tile: HTMLElement) => void) {
  const tile = el('button', 'cq');
  tile.type = 'button';
  tile.append(foodPicture(food, fHave(food.code)), el('b', null, food.name), el('strong', 'gold', price));
  if (line) tile.append(el('small', null, line));
  tile.onclick = () => press(tile);
  return tile;
}

async function buy(
  tile: HTMLElement,
  { code, icon, name }: FoodLabel,
  { price, stall }: { price: number; stall?: ShopListing },
) {
  // A shop limits the order to its stock, the city counter to `MAX_ORDER`.
  const most = stall?.qty ?? MAX_ORDER;
  const question = { title: `How many ${name}?`, text: `${coins(price)} each`, value: 1, most, yes: 'Buy' };
  const count = pieces ? Math.min(pieces, most) : await askNumber(question);
  // Ends silently without a number or when `buyFood` declines, so the sound and the message can't
  // announce a purchase that wasn't made.
  if (!count || !buyFood({ code, count, price, ...(stall && { stall }) })) return;
  sfx('click');
  rise(tile, `+${count} ${icon}`);
  toast(`🧺 Bought ${count} ${name}`);
  // Redraws at once, so that the next tap meets tiles with current stocks and amounts.
  updateFilled();
}

async function buyForKorl({ id, qty, seller, price }: ShopListing, name: string) {
  // Checked before the question, so nobody picks a number for a payment that can't start.
  if (!canPayKorl()) return;
  const count = await askNumber({
    title: `How many ${name}?`,
    text: `${pts(price)} $KORL each.`,
    value: 1,
    most: qty,
    yes: 'Buy',
  });
  if (!count) return;
  const success = `🧺 Bought ${count} ${name} with $KORL`;
  // The number of pieces travels as text in `code`, while `listing` names the shop's offer.
  const args = { listing: id, code: String(count) };
  await korlPay('shop', args, null, success, `Buy ${count} ${name} from ${seller}`);
  // The purchase changes both the shop's stock and the player's pantry, so both caches are
  // outdated.
  STALLS.at = FOOD.at = 0;
  refreshScreen('hall2');
}

/**
 * Without a fixed quantity the tile shows the price of one and asks on a tap. Otherwise it sells
 * at most what the player has: with 4 owned, 10 chosen and 20 coins each, it offers 80 for 4.
 */
function saleTile(food: Food) {
  if (!pieces) return goodTile(food, `+${coins(food.sell)}`, 'each', (tile) => askToSell(tile, food));
  const count = Math.min(pieces, fHave(food.code));
  const price = `+${coins(count * food.sell)}`;
  return goodTile(food, price, `sell ${count}`, (tile) => sellNow(tile, food.code, count));
}
