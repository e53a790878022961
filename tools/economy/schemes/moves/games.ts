/** Moves with hot properties and bets. */
import { MINUTES_PER_DAY } from '../../../../backend/city/economy/amounts.ts';
import { mostStake } from '../../../../backend/city/economy/markets/big-game.ts';
import { nextPrice, timeLeft } from '../../../../backend/city/economy/markets/hot-properties.ts';
import { type Account, levelIn, type Spot } from '../accounts.ts';
import { coinsFrom, favour, type Move, mayAgree, mayTake, one } from './move.ts';

function heldBy(account: Account, spots: Spot[]) {
  return spots.reduce((total, { owner, paid }) => total + (owner === account ? paid : 0), 0);
}

export const games: Record<string, Move> = {
  'buy a hot property'(city, me, _friend, _amount, choice) {
    const { spots, rules, now } = city;
    const spot = one(spots, choice);
    if (!spot || spot.owner === me || spot.price > me.balance) return;
    const { price, owner, paid } = spot;
    const mayLose = !owner || mayAgree(city, me, -price);
    if (!mayLose || !mayAgree(city, me, Math.ceil(price * 0.15))) return;
    if (heldBy(me, spots) + price > rules.maxSpentOnSpots(levelIn(me))) return;
    const parts = rules.splitPrice(price);
    if (owner && !mayTake(city, owner, me, parts.seller - paid)) return;
    me.balance -= price;
    if (owner) {
      owner.balance += parts.seller;
      favour(owner, parts.seller - paid);
      const others = spots.filter((other) => other !== spot);
      const owners = others.flatMap((other) => other.owner ?? []);
      for (const other of owners) {
        const part = Math.floor(parts.owners / owners.length);
        other.balance += part;
        favour(other, part);
      }
    }
    city.vault += owner ? parts.vault : rules.startOfVault(price);
    Object.assign(spot, {
      owner: me,
      fromPlayer: Boolean(owner),
      paid: price,
      price: nextPrice(price),
    });
    city.key = me;
    city.roundEnds = now + timeLeft(city.roundEnds - now, now % MINUTES_PER_DAY);
  },
  'bet against'(city, me, friend, amount, choice) {
    const myStake = Math.min(me.balance, coinsFrom(amount), mostStake(levelIn(me)));
    const otherStake = Math.min(friend.balance, coinsFrom(choice), mostStake(levelIn(friend)));
    if (myStake < 100 || otherStake < 100) return;
    // The average profit of a bet.
    me.balance += city.rules.winnings(myStake, myStake, otherStake) / 2 - myStake;
    friend.balance += city.rules.winnings(otherStake, otherStake, myStake) / 2 - otherStake;
  },
};
