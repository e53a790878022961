import {
  type CraftOffer,
  KNOWN_RENTALS,
  MOST_RENTALS,
  type WaterInfo,
} from '../../../../records/markets/beach-rentals.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnWhen } from '../../../shared/format.ts';
import { carIco, carKind, vehicleName } from '../../garage/vehicles.ts';
import { priceTxt } from '../property/prices.ts';
import { HUT } from './hut.ts';
import { rentCraft, rentForKorl, rentFromHut, showOnWater } from './renting.ts';
import { rentOut, stopRentingOut } from './renting-out.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🏄 Divo Beach Rentals', 'Rent a jet ski or kayak, or rent out your own');
  HUT.show(body, (info) => showRentals(body, info), 'Opening the beach hut…');
}

const ABOUT =
  'Rented craft sail along Divo Beach with your name on it. Rent from the beach hut or from players; owners get 95% of the rent, in coins or $KORL. Buy your own in the Cars tab (paid in $KORL) and rent it out here.';

function showRentals(body: HTMLElement, { mine, zezo, offers }: WaterInfo) {
  body.append(el('p', null, ABOUT));
  if (mine.length) {
    const box = v3Box(body, 'You are renting', 'rich');
    for (const { model, owner, until } of mine) {
      const line = `From ${owner ?? 'the beach hut'}, until ${fmtOwnWhen(until)}`;
      const look = v3Btn(
        craftRow(box, model, vehicleName(model), line),
        '👀',
        () => showOnWater(model),
        'ghost',
      );
      look.title = 'Show on the water';
      look.ariaLabel = look.title;
    }
  }
  const ofHut = v3Box(body, 'The beach hut', 'awning');
  for (const { model, price } of zezo)
    v3Btn(
      craftRow(ofHut, model, vehicleName(model), `${coins(price)} a day`),
      'Rent',
      (button) => rentFromHut(model, price, button),
      'ghost',
    ).dataset.meant = 'Rent it';
  const box = v3Box(body, 'From players');
  const others = offers.filter((offer) => !offer.mine);
  if (!others.length) box.append(el('p', null, 'No player rentals yet.'));
  for (const offer of others) showOffer(box, offer);
  const countOf = (model: string) => others.filter((offer) => offer.model === model).length;
  if (others.some(({ model }) => countOf(model) >= KNOWN_RENTALS))
    box.append(el('p', 'cnote', 'There are more: these are the cheapest of each kind.'));
  if (mine.length >= MOST_RENTALS)
    for (const offered of [ofHut, box])
      for (const rent of offered.querySelectorAll('button')) disableFor(rent, 'max_rentals');
  showOwn(
    body,
    offers.filter((offer) => offer.mine),
  );
}

function showOffer(box: HTMLElement, offer: CraftOffer) {
  const { model, owner, price, korl, busy } = offer;
  const state = busy ? ` · back ${fmtOwnWhen(busy)}` : '';
  const row = craftRow(box, model, `${vehicleName(model)} · ${owner}`, `${priceTxt(offer)} a day${state}`);
  if (busy) return;
  const buttons = price && korl ? el('div', 'crow') : row;
  if (price) v3Btn(buttons, 'Rent', (button) => rentCraft(offer, button), 'ghost').dataset.meant = 'Rent it';
  if (korl) v3Btn(buttons, '💎 $KORL', (button) => rentForKorl(offer, button), 'ghost');
  if (buttons !== row) row.append(buttons);
}

function showOwn(body: HTMLElement, offers: CraftOffer[]) {
  const box = v3Box(body, 'Rent out yours', 'cownboats');
  for (const offer of offers) {
    const state = offer.busy ? `rented until ${fmtOwnWhen(offer.busy)}` : 'waiting on the beach';
    const row = craftRow(box, offer.model, vehicleName(offer.model), `${priceTxt(offer)} a day · ${state}`);
    const buttons = el('div', 'crow');
    v3Btn(buttons, 'Stop renting out', (button) => stopRentingOut(offer, button), 'ghost');
    row.append(buttons);
  }
  const isIdle = ({ id, model }: { id: number; model: string }) =>
    carKind(model) === 'water' && !offers.some(({ car }) => car === id);
  for (const craft of ZEZO.me?.garage.filter(isIdle) ?? [])
    v3Btn(
      craftRow(box, craft.model, vehicleName(craft.model), 'In your garage'),
      'Rent out',
      (button) => rentOut(craft, button),
      'ghost',
    );
  if (!box.querySelector('.cdeal'))
    v3Btn(box, '🚤 Buy a jet ski or kayak', () => showScreen('cars'), 'ghost');
}

function craftRow(box: HTMLElement, model: string, title: string, line: string) {
  const row = el('div', 'cdeal');
  row.append(itemIcon(carIco(model)), el('b', null, title), el('small', null, line));
  box.append(row);
  return row;
}
