import { v5World } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { MAPS, type WorldRecord } from '../../../map/worlds.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

/** Where planes go, in the order in which the maps have opened. */
export function destinations() {
  return [...MAPS.values()].filter(({ about }) => about);
}

/** The board of all flights, and whose jets are here. */
export function v5Airport(body: HTMLElement) {
  v3Box(body, '✈ Departures', 'cfly').append(...destinations().map(flightRow));
  const jets = ZEZO.jets ?? [];
  if (jets.length) body.append(el('p', 'cnote', `🛩️ On the apron: ${jets.map(({ who }) => who).join(', ')}`));
  const jet = V3P.cars
    ? ' Buy a private jet under Menu → Maps & travel → My cars (paid in $KORL) and it parks here with your name on it.'
    : '';
  body.append(el('p', 'cnote', `The airport belongs to the city.${jet}`));
}

function flightRow({ number, icon, name, about }: WorldRecord) {
  const row = el('div');
  row.append(el('i', null, icon), el('b', null, name), el('small', null, about));
  v3Btn(row, `Visit ${name}`, () => v5World(number), 'ghost');
  return row;
}
