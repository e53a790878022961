/** Moves with nights, likes and parties in friends' lake houses. */
import { likeRules, nightPrices, partyRules, stayRules } from '../../../../records/worlds/lakes/life.ts';
import { agree, type Move, one } from './move.ts';

export const lakes: Record<string, Move> = {
  /** The night itself is worth nothing, as a stay with a spare account raises no rent. */
  'sleep in a house of'(city, me, friend, _amount, choice) {
    const price = one(nightPrices, choice) ?? 0;
    if (!price || price > me.balance || !agree(city, me, -price, friend, price)) return;
    me.balance -= price;
    friend.balance += Math.floor(stayRules.ownerGets * price);
  },
  'like a house of'(city, me, friend) {
    if (!city.rules.homeHelps) return;
    me.balance += likeRules.giver;
    friend.balance += likeRules.owner;
  },
  'give a party for'(city, me, friend) {
    if (me.balance < partyRules.cost) return;
    me.balance -= partyRules.cost;
    if (!city.rules.homeHelps) return;
    me.balance += partyRules.owner;
    friend.balance += partyRules.guest;
  },
};
