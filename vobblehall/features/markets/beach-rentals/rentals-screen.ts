import {
  type CraftOffer,
  KNOWN_RENTALS,
  MAX_RENTALS,
  type WaterInfo,
} from '../../../../records/markets/beach-rentals.ts';
import { taxes } from '../../../../records/money/taxes.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnWhen } from '../../../shared/format.ts';
import { carIco, carKind, vehicleName } from '../../garage/vehicles.ts';
import { priceTxt } from '../property/prices.ts';
import { HUT } from './hut.ts';
import { daysField, rentCraft, rentForKorl, rentFromHut, showOnWater } from './renting.ts';
import { priceFields, rentOut, stopRentingOut } from './renting-out.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🏄 Divo Beach Rentals', 'Rent a jet ski or kayak, or rent out your own');
  HUT.show(body, (info) => showRentals(body, info), 'Opening the beach hut…');
}

const ABOUT = `Rented craft sail along Divo Beach with your name on it. Rent from the beach hut or from players; owners get ${100 - taxes.rental}% of the rent, in coins or $KORL. Buy your own in the Cars tab (paid in $KORL) and rent it out here.`;

function showRentals(body: HTMLElement, { mine, zezo, offers }: WaterInfo) {
  body.append(el('p', null, ABOUT));
  if (mine.length) {
    const box = v3Box(body, 'You are renting', 'rich');
    for (const { model, owner, until } of mine) {
      const title = `${vehicleName(model)} from ${owner ?? 'the beach hut'}`;
      const look = v3Btn(
        craftRow(box, model, title, `until ${fmtOwnWhen(until)}`),
        '👀',
        () => showOnWater(model),
        'ghost',
      );
      look.title = 'Show on the water';
      look.ariaLabel = look.title;
    }
  }
  const ofHut = v3Box(body, 'The beach hut', 'awning');
  for (const { model, price } of zezo) {
    const choice = choiceIn(craftRow(ofHut, model, vehicleName(model), `${coins(price)} a day`));
    const days = daysField(choice, model, (count) => coins(count * price));
    rentButton(choice, (button) => rentFromHut(model, price, days(), button));
  }
  const box = v3Box(body, 'From players');
  if (!offers.length) box.append(el('p', null, 'No player rentals yet.'));
  for (const offer of offers) showOffer(box, offer);
  const countOf = (model: string) => offers.filter((offer) => !offer.mine && offer.model === model).length;
  if (offers.some(({ model }) => countOf(model) >= KNOWN_RENTALS))
    box.append(el('p', 'cnote', 'There are more: these are the cheapest of each kind.'));
  if (mine.length >= MAX_RENTALS)
    for (const rent of body.querySelectorAll<HTMLButtonElement>('.crent')) disableFor(rent, 'max_rentals');
  showIdle(body, offers);
}

function showOffer(box: HTMLElement, offer: CraftOffer) {
  const { car, model, owner, price, korl, busy, mine } = offer;
  const state = busy ? ` · rented until ${fmtOwnWhen(busy)}` : '';
  const row = craftRow(box, model, `${vehicleName(model)} · ${owner}`, `${priceTxt(offer)} a day${state}`);
  if (busy && !mine) return;
  const choice = choiceIn(row);
  if (mine) {
    v3Btn(choice, 'Stop renting out', (button) => stopRentingOut(offer, button), 'ghost');
    return;
  }
  const priceOf = (days: number) => priceTxt({ price: days * price, korl: korl && days * korl });
  const days = daysField(choice, car, priceOf);
  if (korl) v3Btn(choice, '💎 $KORL', (button) => rentForKorl(offer, days(), button), 'ghost crent');
  if (price) rentButton(choice, (button) => rentCraft(offer, days(), button));
}

function rentButton(row: HTMLElement, press: (button: HTMLButtonElement) => unknown) {
  v3Btn(row, 'Rent', press, 'ghost crent').dataset.meant = 'Rent it';
}

/** Offers to rent out the player's craft that aren't on the beach yet. */
function showIdle(body: HTMLElement, offers: CraftOffer[]) {
  const isIdle = ({ id, model }: { id: number; model: string }) =>
    carKind(model) === 'water' && !offers.some(({ car }) => car === id);
  const idle = ZEZO.me?.garage.filter(isIdle) ?? [];
  if (!idle.length) return;
  const box = v3Box(body, 'Rent out yours', 'cownboats');
  for (const craft of idle) {
    const choice = choiceIn(craftRow(box, craft.model, vehicleName(craft.model), 'In your garage'));
    const prices = priceFields(choice, craft);
    v3Btn(choice, 'Rent out', (button) => rentOut(craft, prices, button), 'ghost');
  }
}

/** The line of a row with its fields and buttons. */
function choiceIn(row: HTMLElement) {
  const line = el('div', 'crow');
  row.append(line);
  return line;
}

function craftRow(box: HTMLElement, model: string, title: string, line: string) {
  const row = el('div', 'cdeal');
  row.append(itemIcon(carIco(model)), el('b', null, title), el('small', null, line));
  box.append(row);
  return row;
}
