import type { PlotTile } from '../../../records/city.ts';
import { ZEZO } from '../../map/state.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { v3Btn } from '../../panel/kit.ts';
import { V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { isFixed, selMine } from '../land/building-rules.ts';
import { addToCard, buttonRow } from '../land/card.ts';
import { carKind, vehicleName } from './vehicles.ts';

/** Lets players park their cars on their driveways, where others see them. */
export function install() {
  CERR.not_driveway = 'Park on one of your driveways.';
  CERR.no_car = 'That car isn’t in your garage.';
  addToCard('cars on the driveway', (card, tile) => {
    if (tile.item === 'driveway' && selMine() && !isFixed(tile)) offerParking(card, tile);
  });
}

function offerParking(card: HTMLElement, { x, y, car: parked }: PlotTile) {
  const row = buttonRow(card);
  const park = (text: string, p_car: number | null, message: string) =>
    v3Btn(row, text, (button) => zezoAct('empire_park', { p_x: x, p_y: y, p_car }, message, button), 'ghost');
  if (parked) park('🚗 Drive away', null, 'The car is back on the road');
  const cars = ZEZO.me?.garage?.filter(({ model }) => carKind(model) === 'car') ?? [];
  for (const { id, model } of cars)
    if (model !== parked) park(`🅿️ Park ${vehicleName(model)}`, id, '🅿️ Parked at home');
  if (!cars.length && V3P.cars)
    row.before(el('small', null, 'Buy a car in the Cars tab, then park it here.'));
  if (!row.childElementCount) row.remove();
}
