import type { CarModel, MeRecord } from '../../../records/city.ts';
import { COMMISSION, carRefund, ROOM, VEHICLE_REFUND, type Vehicle } from '../../../records/garage.ts';
import { percent } from '../../../records/text.ts';
import { citySale } from '../../../records/wallet/payments.ts';
import { confetti } from '../../core/confetti.ts';
import { verified } from '../../core/player.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { zezoLoad } from '../../map/sync/loading.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { explained } from '../../panel/explained.ts';
import { itemIcon, itemTile, tileGrid } from '../../panel/item-tile.ts';
import { showFailure, v3Btn, v3Head } from '../../panel/kit.ts';
import { inKorl } from '../../panel/korl-price.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { showScreen } from '../../panel/screens.ts';
import { followPart } from '../../panel/scrolling/scroll-into-view.ts';
import { ask } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { oneOf } from '../land/building-names.ts';
import { showSignInPrompt } from '../land/join.ts';
import { whyNotPay } from '../land/new-land/paying.ts';
import { korlPay } from '../wallet/payments/korl-pay.ts';
import { carIco, carKind, countOf, modelOf, v4Full } from './vehicles.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🚗 Divo Motors', 'Your cars drive around your plots for everyone to see');
  explained(body, 'cars', aboutDealer());
  if (verified()) return ownEmpire(showCars)(body);
  showShowroom(body, null);
  showSignInPrompt(body, 'Sign in to buy a car.');
}

function showCars(body: HTMLElement, me: MeRecord) {
  if (me.garage.length) showGarage(body, me);
  showShowroom(body, me);
}

/** The plot of the dealer that the player has visited, while it still is one. */
function dealerPlot() {
  const tile = ZEZO.dealer && tileAt(ZEZO.dealer.x, ZEZO.dealer.y);
  if (tile?.item === 'carshop') return tile;
  delete ZEZO.dealer;
  return null;
}

function aboutDealer() {
  const dealer = dealerPlot();
  if (dealer && v3Mine(dealer))
    return `This is your own dealer. Other players who buy here pay you ${percent(COMMISSION)}.`;
  if (dealer)
    return `You are at ${dealer.handle}'s Car Dealer: ${percent(COMMISSION)} of the price goes to them as commission.`;
  return `Tip: tap a Car Dealer on the map and buy there, the owner earns ${percent(COMMISSION)}. Boats, jet skis, kayaks and private jets are paid in $KORL (${citySale.burned}% burned). Max ${ROOM.car} cars, ${ROOM.boat} boats, ${ROOM.water} jet skis/kayaks and ${ROOM.jet} jets; cars count for half their price in your empire value. Boats sail along the harbor, and you can park a car on your driveway.`;
}

function showGarage(body: HTMLElement, me: MeRecord) {
  const boats = countOf('boat', me);
  const cars = `Your garage · ${countOf('car', me)} / ${ROOM.car} cars`;
  body.append(el('h4', 'cqh', boats ? `${cars} · ${boats} / ${ROOM.boat} boats` : cars));
  const list = el('div', 'cgarage');
  list.append(...me.garage.map(vehicleRow));
  body.append(list);
}

function vehicleRow({ id, model: code, paid }: Vehicle) {
  const model = modelOf(code);
  const name = model?.name ?? code;
  const row = el('div');
  const price = model?.korl ? 'Paid in $KORL' : `Paid ${coins(paid)}`;
  row.append(itemIcon(carIco(code)), el('b', null, name), el('small', null, price));
  if (!model?.korl)
    v3Btn(row, `Sell +${coins(carRefund(paid))}`, (button) => sell(id, name, button), 'ghost');
  else if (carKind(code) !== 'water')
    row.append(el('em', null, carKind(code) === 'jet' ? 'Parked at the airport' : 'Sailing'));
  else v3Btn(row, '🏖️ Rent out', openOwnRentals, 'ghost');
  return row;
}

function openOwnRentals() {
  showScreen('water');
  followPart('.cownboats');
}

async function sell(p_id: number, name: string, button: HTMLButtonElement) {
  if (!(await ask({ title: `Sell your ${name} for ${percent(VEHICLE_REFUND)}?`, yes: 'Sell' }))) return;
  await zezoAct('empire_sell_car', { p_id }, ({ back }) => `Sold for ${coins(back)}`, button);
}

function showShowroom(body: HTMLElement, me: MeRecord | null) {
  const models = ZEZO.carModels;
  // The models are loaded together with the city.
  if (!models && !ZEZO.ready) return void body.append(el('p', 'cnone', 'Loading…'));
  if (!models) return showFailure(body, "The showroom can't be reached right now.", () => zezoLoad(true));
  const grid = tileGrid(body, 'Showroom', models.length ? '' : 'The showroom opens soon.');
  grid.append(...models.map((model) => modelTile(model, me)));
}

function modelTile(model: CarModel, me: MeRecord | null) {
  const { code, name, cost, korl, lvl, blurb } = model;
  const isLocked = me !== null && me.level < lvl;
  const isPoor = me !== null && !korl && me.balance < cost;
  const isFull = v4Full(me, model);
  const price = korl ? inKorl(korl) : coins(cost);
  const lines = [isLocked ? `🔒 Level ${lvl}` : `Level ${lvl}+`];
  if (isFull && !isLocked) lines.push('Garage full');
  const tile = itemTile({ code: carIco(code), title: name, price, lines, tooltip: blurb }, (button) =>
    korl ? buyForKorl(model, button) : buy(model, button),
  );
  if (isLocked) tile.classList.add('locked');
  else if (isPoor) tile.classList.add('poor');
  if (korl) tile.classList.add('holder');
  tile.disabled = isLocked || isFull;
  disableFor(tile, me ? !korl && whyNotPay(cost) : 'sign_in');
  return tile;
}

function buyForKorl({ code, name, kind }: CarModel, button: HTMLButtonElement) {
  const success = `${kind === 'jet' ? '🛩️' : '🛥️'} Your ${name} is here!`;
  return korlPay('vehicle', { code }, button, success, `Buy ${oneOf(name)}`);
}

async function buy({ code, name, cost, blurb }: CarModel, button: HTMLButtonElement) {
  if (!(await ask({ title: `Buy ${oneOf(name)} for ${coins(cost)}?`, text: blurb, yes: 'Buy' }))) return;
  const dealer = dealerPlot();
  const order = { p_model: code, ...(dealer && { p_x: dealer.x, p_y: dealer.y }) };
  if (await zezoAct('empire_buy_car', order, `🚗 Your ${name} is on the road!`, button)) confetti();
}
