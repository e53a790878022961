import { type CraftOffer, RENTAL_DAYS } from '../../../../records/markets/beach-rentals.ts';
import { confetti } from '../../../core/confetti.ts';
import type { Given } from '../../../core/procedures.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { toTheCity, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { coins } from '../../../panel/coins.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { askChoice } from '../../../shared/ask.ts';
import { pts } from '../../../shared/format.ts';
import { vehicleName } from '../../garage/vehicles.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { mayPayKorl } from '../../wallet/wallet-here.ts';
import { placeOfBoat } from '../../worlds/city/water/players-boats.ts';
import { HUT } from './hut.ts';

const FUN = '🏄 Have fun on the water!';

export async function rentFromHut(model: string, price: number, button: HTMLButtonElement) {
  const days = await askPaidDays(`Rent a ${vehicleName(model)}`, price);
  if (days) await rent({ p_model: model, p_days: days, p_price: price }, model, button);
}

/** Rents from another player, for coins. */
export async function rentCraft({ car, model, owner, price }: CraftOffer, button: HTMLButtonElement) {
  const days = await askPaidDays(`Rent ${owner}'s ${vehicleName(model)}`, price);
  if (days) await rent({ p_car: car, p_days: days, p_price: price }, model, button);
}

export async function rentForKorl({ car, model, owner, korl }: CraftOffer, button: HTMLButtonElement) {
  if (!mayPayKorl()) return;
  const title = `Rent ${owner}'s ${vehicleName(model)}`;
  const days = await askDays(title, (count) => `${pts(count * (korl ?? 0))} $KORL`);
  if (!days) return;
  const order = { listing: car, code: String(days) };
  const label = `${title} for ${daysText(days)}`;
  // Paying may take minutes. If the player has moved on meanwhile, the map doesn't interrupt them.
  const isHere = placeChecker();
  if (!(await korlPay('water', order, button, `${FUN} Paid in $KORL.`, label))) return;
  await zezoLoad(true);
  if (isHere()) showOnWater(model);
}

export function showOnWater(model: string) {
  toTheCity();
  const place = placeOfBoat(myKey(), model);
  if (!place) return;
  closePanel();
  ZEZO.zoom = Math.max(2, ZEZO.zoom);
  zezoFocus(place.x, place.y);
  zezoDraw();
}

async function rent(order: Given<'empire_water_rent'>, model: string, button: HTMLButtonElement) {
  const isHere = placeChecker();
  const isOut = await zezoAct('empire_water_rent', order, FUN, button);
  void HUT.read();
  if (!isOut) return;
  confetti();
  if (isHere()) showOnWater(model);
}

/** Only offers as many days as the player can afford. */
async function askPaidDays(title: string, price: number) {
  const refusal = whyNotPay(price);
  if (refusal) {
    refuse(refusal);
    return null;
  }
  const offered = RENTAL_DAYS.filter((days) => !whyNotPay(days * price));
  return askDays(title, (days) => coins(days * price), offered);
}

/** Choosing the days also confirms their price. */
function askDays(title: string, priceOf: (days: number) => string, offered = RENTAL_DAYS) {
  const choices = offered.map((days) => ({ value: days, title: daysText(days), text: priceOf(days) }));
  return askChoice({ title, text: 'For how long?' }, choices);
}

function daysText(days: number) {
  return `${days} ${days === 1 ? 'day' : 'days'}`;
}
