/** Players buy cars for coins, and boats, jets and small craft for $KORL. */
import type { CarModel } from '../../../records/city.ts';
import { COMMISSION, carRefund, ROOM, type Vehicle } from '../../../records/garage.ts';
import { recordFavours, whyNotAgree } from '../../city/coins/favours.ts';
import { needBelowLimit, openOrders } from '../../city/coins/orders.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { vehicles } from '../../city/economy/vehicles.ts';
import { empireOf } from '../../city/empire.ts';
import { isRented } from '../../city/markets/beach-rentals.ts';
import { inform } from '../../city/players/notices.ts';
import {
  type Call,
  int,
  measure,
  need,
  type Order,
  optional,
  type Player,
  proc,
  type Reading,
  recordPart,
  sale,
  text,
} from '../../define.ts';

function modelOf(code: string | null) {
  const model = vehicles.find((each) => each.code === code);
  need(model, 'bad_model');
  return model;
}

export const ownVehicles = recordPart(async (call, { id }) => ({
  garage: await call.all<Vehicle>`select id, model, paid, skin from vehicles where owner = ${id} order by id`,
}));

async function needRoom(call: Reading, buyer: Player, { kind }: CarModel, order?: Order) {
  const isAlike = (model: string | null) => vehicles.find(({ code }) => code === model)?.kind === kind;
  const owned = await call.all<{ model: string }>`select model from vehicles where owner = ${buyer.id}`;
  const sameKind = owned.filter(({ model }) => isAlike(model));
  const ordered = (await openOrders(call, buyer, ['vehicle'], order)).filter(({ code }) => isAlike(code));
  needBelowLimit(sameKind.length, ordered, ROOM[kind], 'garage_full');
}

async function needLevel(call: Reading, player: Player, { lvl }: CarModel) {
  const { level } = await empireOf(call, player);
  need(level >= lvl, 'level_low');
}

/** Another player's dealer on this plot. If it's gone, cars can still be bought there, without a commission. */
function dealerAt(call: Reading, buyer: Player, x: number | null, y: number | null) {
  return call.one<Player>`select players.* from plots join players on players.id = owner
    where x = ${x} and y = ${y} and item = 'carshop' and owner <> ${buyer.id}`;
}

/** Pays the dealer's commission. The city keeps it if the buyer can't give this dealer any more coins. */
async function payCommission(call: Call, buyer: Player, dealer: Player, price: number) {
  const commission = Math.floor(price * COMMISSION);
  const sides = [
    { player: buyer, gain: -commission },
    { player: dealer, gain: commission },
  ];
  if (await whyNotAgree(call, ...sides)) return;
  await recordFavours(call, ...sides);
  await call.pay(dealer.id, commission, 'car dealer');
  const text = `🚗 ${buyer.handle} bought a car at your dealer: +${inCoins(commission)}`;
  await inform(call, [dealer.id], { about: 'car dealer', text, screen: 'cars' });
}

/** Buys a car, at another player's dealer if a plot is given. */
export const empire_buy_car = proc(
  { p_model: text, p_x: optional(int), p_y: optional(int) },
  async (call, { p_model, p_x, p_y }) => {
    const me = await call.me();
    const model = modelOf(p_model);
    need(model.korl === null, 'pay_korl');
    need(me.balance >= 0, 'in_debt');
    await needLevel(call, me, model);
    await needRoom(call, me, model);
    await call.pay(me.id, -model.cost, 'car');
    const dealer = await dealerAt(call, me, p_x, p_y);
    if (dealer) await payCommission(call, me, dealer, model.cost);
    await call.insert('vehicles', [{ owner: me.id, model: model.code, paid: model.cost }]);
    return { price: model.cost };
  },
);

export const empire_sell_car = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  need(!(await isRented(call, p_id)), 'rented_out');
  const sold = await call.one<{ model: string; paid: number }>`
    delete from vehicles where id = ${p_id} and owner = ${me.id} returning model, paid`;
  need(sold, 'listing_gone');
  need(modelOf(sold.model).korl === null, 'korl_vehicle');
  const refund = carRefund(sold.paid);
  await call.pay(me.id, refund, 'car sold');
  return { back: refund };
});

export const vehicle = sale({
  async offer(call, buyer, order) {
    const model = modelOf(order.code);
    need(model.korl !== null, 'bad_code');
    await needLevel(call, buyer, model);
    await needRoom(call, buyer, model, order);
    return { price: { korl: model.korl } };
  },
  handOver: (call, buyer, { code }) =>
    call.insert('vehicles', [{ owner: buyer.id, model: modelOf(code).code, paid: 0 }]),
});

export const vehiclesOwned = measure({
  stateEvents: ['vehicles'],
  readProgress: (call, me) => call.one`select count(*) as vehicles from vehicles where owner = ${me.id}`,
});
