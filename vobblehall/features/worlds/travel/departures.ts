import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { MAPS, type WorldRecord } from '../../../map/worlds.ts';
import { pictureOf } from '../../../panel/item-tile.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

/** The order of the departure board: Zire Vivi, Zare Vurez, the Village, and so on. */
const FLIGHTS = [3, 1, 2, 4, 5, 6];
/** Every player's own city, which has no airport. Maps with higher numbers were added later. */
const MY_ZEZO = 7;

export function destinations() {
  const added = [...MAPS.keys()].filter((number) => number > MY_ZEZO);
  return [...FLIGHTS, ...added].flatMap((number) => MAPS.get(number) ?? []);
}

export function v5Airport(body: HTMLElement) {
  const postcards = el('div', 'cpostcards');
  postcards.append(...destinations().map(flightCard));
  v3Box(body, '✈ Departures').append(postcards);
  const jets = ZEZO.jets ?? [];
  if (jets.length) body.append(el('p', 'cnote', `🛩️ On the apron: ${jets.map(({ who }) => who).join(', ')}`));
  const jet = V3P.cars
    ? ' Buy a private jet under Menu → Maps & travel → My cars (paid in $KORL) and it parks here with your name on it.'
    : '';
  body.append(el('p', 'cnote', `The airport belongs to the city.${jet}`));
}

function flightCard({ number, postcard, name, about }: WorldRecord) {
  const card = el('div');
  if (postcard) card.append(pictureOf(postcard));
  card.append(el('b', null, name), el('small', null, about));
  v3Btn(card, `Visit ${name}`, () => v5World(number), 'ghost');
  return card;
}
