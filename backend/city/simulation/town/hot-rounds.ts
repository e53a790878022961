/** The game of keys and vault between people who look at their phones now and then, and machines that never sleep. */

import { DAY } from '../../economy/amounts.ts';
import {
  firstPrices,
  mayBuy,
  nextPrice,
  partsOf,
  prize,
  timeLeft,
} from '../../economy/markets/hot-properties.ts';
import { type Dice, pick } from '../../founding/dice.ts';

interface Player {
  isMachine: boolean;
  level: number;
  paid: number;
  won: number;
  keys: number;
}

interface Spot {
  price: number;
  owner?: Player;
  paid: number;
}

const VISITS_A_DAY = 3;

export function hotRounds(people: number, machines: number, dice: Dice, clock = timeLeft) {
  const players = Array.from(
    { length: people + machines },
    (_, index): Player => ({
      isMachine: index >= people,
      level: index < people ? 1 + Math.floor(dice() * 25) : 20,
      paid: 0,
      won: 0,
      keys: 0,
    }),
  );
  let [vault, left, spots] = [20_000, DAY, newSpots()];
  let key: Player | undefined;

  function newSpots() {
    return firstPrices.map((price): Spot => ({ price, paid: 0 }));
  }

  function cheapestFor(player: Player) {
    const held = spots.reduce((sum, { owner, paid }) => sum + (owner === player ? paid : 0), 0);
    return spots
      .filter(({ owner, price }) => owner !== player && mayBuy(price, held, player.level))
      .sort((a, b) => a.price - b.price);
  }

  function buy(player: Player, spot: Spot, timeOfDay: number) {
    const parts = partsOf(spot.price);
    player.paid += spot.price;
    if (spot.owner) spot.owner.won += parts.seller;
    const owners = spots.flatMap(({ owner }) => owner ?? []);
    for (const owner of spot.owner ? owners : []) owner.won += parts.owners / owners.length;
    vault += parts.vault;
    Object.assign(spot, { owner: player, paid: spot.price, price: nextPrice(spot.price) });
    key = player;
    left = clock(left, timeOfDay);
  }

  function endRound() {
    if (key) {
      key.won += prize(vault);
      key.keys++;
      vault -= prize(vault);
    }
    [key, left, spots] = [undefined, DAY, newSpots()];
  }

  for (let now = 0; now < 90 * DAY; now++) {
    const timeOfDay = now % DAY;
    const isAwake = timeOfDay > 8 * 60 && timeOfDay < 23 * 60;
    if (isAwake && dice() < (people * VISITS_A_DAY) / (15 * 60)) {
      const visitor = players[Math.floor(dice() * people)];
      const choice = visitor ? cheapestFor(visitor) : [];
      const wantsKey = left < 180 && key !== visitor && (choice[0]?.price ?? Infinity) < vault * 0.4;
      const spot = wantsKey ? choice[0] : pick(choice, dice);
      if (visitor && spot && dice() < (wantsKey ? 0.5 : 0.1)) buy(visitor, spot, timeOfDay);
    }
    if (left <= 1 && !key?.isMachine) {
      const machine = players.at(-1);
      const spot = machine?.isMachine ? cheapestFor(machine)[0] : undefined;
      if (machine && spot && spot.price < vault * 0.45) buy(machine, spot, timeOfDay);
    }
    if (--left <= 0) endRound();
  }

  function result(isMachine: boolean) {
    const group = players.filter((player) => player.isMachine === isMachine);
    const total = (what: 'paid' | 'won' | 'keys') => group.reduce((sum, player) => sum + player[what], 0);
    return { keys: total('keys'), paid: total('paid'), won: total('won') };
  }
  return { people: result(false), machines: result(true) };
}
