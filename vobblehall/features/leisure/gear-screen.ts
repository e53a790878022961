/*
 * Sells gear for $KORL, with the garden goods under a heading of their own. Each row shows either
 * that the player needs no more of a tool or a button that starts the payment. After a payment the
 * cached food data is marked as outdated and the screen refreshed, so the rows reflect the new
 * possession.
 */
import { type Gear, hasTool } from '../../../records/leisure/food.ts';
import { citySale } from '../../../records/wallet/payments.ts';
import { v3Btn, v3Head } from '../../panel/kit.ts';
import { inKorl } from '../../panel/korl-price.ts';
import { markPrice } from '../../panel/play-prices.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { korlPay } from '../wallet/payments/korl-pay.ts';
import { FOOD, fHave, foodCatalogue } from './food.ts';
import { foodPicture, withFood } from './food-parts.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '💎 $KORL gear', `Rods, a fishing boat, seeds and fertilizer · ${citySale.burned}% burned`);
  withFood(body, fill, () => refreshScreen('gear'));
}

function fill(place: HTMLElement) {
  const text =
    'Everything here is paid in $KORL: half is burned forever, which makes $KORL scarcer, and half goes to the KORLAN treasury.';
  place.append(el('p', 'cnote', text));
  const garden = foodCatalogue.gear.filter(isForGarden);
  const others = foodCatalogue.gear.filter((gear) => !isForGarden(gear));
  place.append(...others.map(gearRow));
  place.append(el('h4', 'cqh', 'For the garden of a Village home'), ...garden.map(gearRow));
}

function isForGarden({ code, gives }: Gear) {
  // Goods that add to a supply name it in `gives`. The golden can is listed by its code, so that
  // it counts as garden gear even without one.
  return gives !== null || code === 'can_gold';
}

function gearRow(gear: Gear) {
  const { code, name, korl, about, gives } = gear;
  const row = el('section', 'cbox cgear');
  const words = el('div');
  const price = inKorl(korl);
  words.append(el('b', null, `${name} · ${price} 🔥`), el('small', null, about));
  if (gives) words.append(el('small', 'up', `You have ${fHave(gives)}`));
  row.append(foodPicture(gear), words);
  const tools = FOOD.d?.gear ?? [];
  // Supplies keep their button, since they can be bought again and again. A tool loses it once
  // `hasTool` agrees: the text says "Owned" if the list has this very code, and otherwise that the
  // player's is better.
  if (!gives && hasTool(tools, code))
    row.append(el('em', 'up', tools.includes(code) ? '✓ Owned' : '✓ Yours is better'));
  else
    markPrice(
      v3Btn(row, 'Buy', (button) => buy(gear, button), 'ghost'),
      price,
    );
  return row;
}

async function buy({ code, icon, name }: Gear, button: HTMLButtonElement) {
  await korlPay('gear', { code }, button, `${icon} ${name} is yours!`, `Buy ${name}`);
  // Without this, the refreshed screen could still show the tools and supplies from before the
  // purchase.
  FOOD.at = 0;
  refreshScreen('gear');
}
