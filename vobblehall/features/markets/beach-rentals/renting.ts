import { type CraftOffer, RENTAL_DAYS } from '../../../../records/markets/beach-rentals.ts';
import { confetti } from '../../../core/confetti.ts';
import type { ArgumentsFor } from '../../../core/procedures.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { returnToCity, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { coins } from '../../../panel/coins.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { el } from '../../../shared/elements.ts';
import { vehicleName } from '../../garage/vehicles.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { canPayKorl } from '../../wallet/wallet-here.ts';
import { placeOfBoat } from '../../worlds/city/water/players-boats.ts';
import { HUT } from './hut.ts';

const FUN = '🏄 Have fun on the water!';

/** The chosen number of days of each offer, by its id or the hut's model. The panel often rebuilds the row. */
const chosenDays = new Map<string | number, number>();

/** Adds a choice of days with their prices. Returns a function that reads it. */
export function daysField(row: HTMLElement, offer: string | number, priceOf: (days: number) => string) {
  const list = el('select');
  list.ariaLabel = 'Days';
  for (const days of RENTAL_DAYS) {
    const option = el('option', null, `${daysText(days)} · ${priceOf(days)}`);
    option.value = String(days);
    list.append(option);
  }
  list.value = String(chosenDays.get(offer) ?? 1);
  list.onchange = () => chosenDays.set(offer, Number(list.value));
  const label = el('label', 'cfield');
  label.append(list);
  row.append(label);
  return () => Number(list.value);
}

export async function rentFromHut(model: string, price: number, days: number, button: HTMLButtonElement) {
  const title = `Rent a ${vehicleName(model)} for ${daysText(days)}: ${coins(days * price)}?`;
  if (await confirmPayment(days * price, { title, yes: 'Rent it' }))
    await rent({ p_model: model, p_days: days, p_price: price }, model, button);
}

/** Rents from another player, for coins. */
export async function rentCraft(offer: CraftOffer, days: number, button: HTMLButtonElement) {
  const { car, model, price } = offer;
  const title = `${nameOf(offer, days)}: ${coins(days * price)}?`;
  if (await confirmPayment(days * price, { title, yes: 'Rent it' }))
    await rent({ p_car: car, p_days: days, p_price: price }, model, button);
}

export async function rentForKorl(offer: CraftOffer, days: number, button: HTMLButtonElement) {
  if (!canPayKorl()) return;
  const order = { listing: offer.car, code: String(days) };
  // Paying may take minutes. If the player has moved on meanwhile, the map doesn't interrupt them.
  const isHere = placeChecker();
  if (!(await korlPay('water', order, button, `${FUN} Paid in $KORL.`, nameOf(offer, days)))) return;
  await zezoLoad(true);
  if (isHere()) showOnWater(offer.model);
}

function nameOf({ owner, model }: CraftOffer, days: number) {
  return `Rent ${owner}'s ${vehicleName(model)} for ${daysText(days)}`;
}

export function showOnWater(model: string) {
  returnToCity();
  const position = placeOfBoat(myKey(), model);
  if (!position) return;
  closePanel();
  ZEZO.zoom = Math.max(2, ZEZO.zoom);
  zezoFocus(position.x, position.y);
  zezoDraw();
}

async function rent(order: ArgumentsFor<'empire_water_rent'>, model: string, button: HTMLButtonElement) {
  const isHere = placeChecker();
  const isOut = await zezoAct('empire_water_rent', order, FUN, button);
  void HUT.read();
  if (!isOut) return;
  confetti();
  if (isHere()) showOnWater(model);
}

function daysText(days: number) {
  return `${days} ${days === 1 ? 'day' : 'days'}`;
}
