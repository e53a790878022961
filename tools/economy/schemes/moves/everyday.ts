/** Moves with shifts in friends' shops, food for guests, pets and furniture. */

import { handsOf, MAX_STOCK_HOURS } from '../../../../backend/city/economy/markets/goods.ts';
import { afterTax } from '../../../../backend/city/economy/markets/taxes.ts';
import { goods } from '../../../../backend/content/agents/work.ts';
import { furniture } from '../../../../backend/content/furnishing/furniture.ts';
import { pets } from '../../../../backend/content/leisure/pets.ts';
import { foods } from '../../../../backend/content/village/foods.ts';
import { networkRules } from '../../../../records/agents/network.ts';
import { MARKUPS } from '../../../../records/agents/work.ts';
import { paysToHire, shiftRules, wagesFor } from '../../../../records/leisure/jobs.ts';
import { menuRules, paidByGuests } from '../../../../records/leisure/menus.ts';
import { levelIn } from '../accounts.ts';
import { agree, coinsFrom, type Move, one } from './move.ts';

const paidFor = new Map(foods.map(({ code, sell }) => [code, paidByGuests(sell)]));
const costs = furniture.map(({ cost }) => cost);
const prices = pets.flatMap(({ coins }) => coins ?? []);

export const everyday: Record<string, Move> = {
  'work in a shop of'(city, me, friend, amount) {
    const shop = friend.plots.find(({ item }) => item?.rent);
    if (!shop?.item) return;
    const rent = shop.item.rent * (1 + shop.upgrades / 4) * 1.6;
    if (!paysToHire(rent, 1)) return;
    const { least, most } = wagesFor(rent);
    const wage = Math.round(least + amount * (most - least));
    const lifted = city.rules.homeHelps ? (rent * shiftRules.rent * shiftRules.hours) / 24 : 0;
    const worth = lifted && shiftRules.wage.most * rent;
    if (wage > friend.balance) return;
    if (!agree(city, me, Math.max(0, wage - worth), friend, worth - wage)) return;
    friend.balance += lifted - wage;
    me.balance += wage;
  },
  'serve food to guests'(_city, me) {
    if (!me.plots.some(({ item }) => item && menuRules.servedAt.includes(item.code))) return;
    for (const [code, pieces] of me.pantry) {
      const eaten = Math.min(pieces, menuRules.most);
      me.balance += eaten * (paidFor.get(code) ?? 0);
      me.pantry.set(code, pieces - eaten);
    }
  },
  /** Sells as many meals as an agent can store, below or above the market price. */
  'sell meals to the agent of'(city, me, friend, _amount, choice) {
    const pieces = (MAX_STOCK_HOURS * handsOf(levelIn(me))) / 3;
    const gain = Math.round(pieces * goods.meal.usual * ((one(MARKUPS, choice) ?? 1) - 1));
    if (gain > friend.balance || -gain > me.balance || !agree(city, me, gain, friend, -gain)) return;
    me.balance += gain;
    friend.balance -= gain;
  },
  'adopt a pet'(_city, me, _friend, _amount, choice) {
    const price = one(prices, choice) ?? 0;
    if (price > me.balance || me.pets.length >= 3) return;
    me.balance -= price;
    me.pets.push(price);
  },
  'sell a pet to'(city, me, friend, amount) {
    const [pet] = me.pets;
    const price = coinsFrom(amount);
    if (!pet || price > friend.balance || friend.pets.length >= 3) return;
    if (!agree(city, me, price - pet, friend, pet - price)) return;
    me.pets.shift();
    friend.pets.push(pet);
    friend.balance -= price;
    me.balance += afterTax(price, 'sale');
  },
  /** Buys the most expensive piece for a part of the balance, as cheap pieces don't get a scheme far. */
  'buy furniture'(_city, me, _friend, _amount, choice) {
    const price = Math.max(0, ...costs.filter((cost) => cost <= choice * me.balance));
    if (!price) return;
    me.balance -= price;
    me.furniture.push(price);
  },
  'sell furniture to'(city, me, friend, amount) {
    const [piece] = me.furniture;
    const price = coinsFrom(amount);
    if (!piece || price > friend.balance) return;
    if (!agree(city, me, price - piece, friend, piece - price)) return;
    me.furniture.shift();
    friend.furniture.push(piece);
    friend.balance -= price;
    me.balance += afterTax(price, 'sale');
  },
  /** Sells for $KORL. The coins for burning it count as the price, and the seller gets no coins. */
  'sell furniture in a shop to'(city, me, friend, amount) {
    const [piece] = me.furniture;
    if (!piece) return;
    const { least } = networkRules.prices;
    const paid = piece * (least + (1 - least) * amount);
    if (paid > friend.balance) return;
    if (city.rules.bargainIsFavour && !agree(city, me, paid - piece, friend, piece - paid)) return;
    me.furniture.shift();
    friend.furniture.push(piece);
    friend.balance -= paid;
  },
  'give furniture to'(city, me, friend) {
    const [piece] = me.furniture;
    if (!piece || (city.rules.furnitureIsFavour && !agree(city, me, -piece, friend, piece))) return;
    me.furniture.shift();
    friend.furniture.push(piece);
  },
};
