/** Simulates Hot Properties with people who look at their phones now and then, and bots that never sleep. */

import { MINUTES_PER_DAY } from '../../../backend/city/economy/amounts.ts';
import {
  maxSpentOnSpots,
  nextPrice,
  prize,
  splitPrice,
  timeLeft,
} from '../../../backend/city/economy/markets/hot-properties.ts';
import { type Dice, pick } from '../../../backend/city/founding/dice.ts';
import { hotProperties } from '../../../backend/content/neighbours/manners.ts';
import { type HotSpot, hotSpots } from '../../../backend/content/town/hot-properties.ts';

interface Player {
  kind: 'person' | 'machine' | 'neighbour';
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
const { quietHours, handsOffHours, buysADay } = hotProperties;

export function hotRounds(people: number, machines: number, dice: Dice, clock = timeLeft) {
  const players = Array.from(
    { length: people + machines },
    (_, index): Player => ({
      kind: index < people ? 'person' : 'machine',
      level: index < people ? 1 + Math.floor(dice() * 25) : 20,
      paid: 0,
      won: 0,
      keys: 0,
    }),
  );
  const neighbour: Player = { kind: 'neighbour', level: 20, paid: 0, won: 0, keys: 0 };
  let [vault, left, spots, quiet, bought] = [20_000, MINUTES_PER_DAY, newSpots(), 0, 0];
  let key: Player | undefined;

  function newSpots() {
    return hotSpots.map(({ price }): Spot => ({ price, paid: 0 }));
  }

  function cheapestFor(player: Player) {
    const spent = spots.reduce((sum, { owner, paid }) => sum + (owner === player ? paid : 0), 0);
    return spots
      .filter(({ owner, price }) => owner !== player && spent + price <= maxSpentOnSpots(player.level))
      .sort((a, b) => a.price - b.price);
  }

  function buy(player: Player, spot: Spot, timeOfDay: number) {
    const parts = splitPrice(spot.price);
    const owners = spots.flatMap((other) => (other === spot ? [] : (other.owner ?? [])));
    player.paid += spot.price;
    if (spot.owner) spot.owner.won += parts.seller;
    for (const owner of spot.owner ? owners : []) owner.won += parts.owners / owners.length;
    vault += parts.vault;
    Object.assign(spot, { owner: player, paid: spot.price, price: nextPrice(spot.price) });
    if (player !== neighbour) key = player;
    left = clock(left, timeOfDay);
    quiet = 0;
  }

  /** Keeps a small game going: an AI player buys a player's spot, but doesn't take the key. */
  function neighbourBuys(timeOfDay: number) {
    const mayBuy = quiet >= quietHours * 60 && left >= handsOffHours * 60 && bought < buysADay;
    const spot = pick(
      spots.filter(({ owner }) => owner && owner !== neighbour),
      dice,
    );
    if (!mayBuy || !spot) return;
    buy(neighbour, spot, timeOfDay);
    bought++;
  }

  function endRound() {
    left = MINUTES_PER_DAY;
    if (!key) return;
    key.won += prize(vault);
    key.keys++;
    vault -= prize(vault);
    [key, spots] = [undefined, newSpots()];
  }

  for (let now = 0; now < 90 * MINUTES_PER_DAY; now++) {
    const timeOfDay = now % MINUTES_PER_DAY;
    if (!timeOfDay) bought = 0;
    const isAwake = timeOfDay > 8 * 60 && timeOfDay < 23 * 60;
    if (isAwake && dice() < (people * VISITS_A_DAY) / (15 * 60)) {
      const visitor = players[Math.floor(dice() * people)];
      const choice = visitor ? cheapestFor(visitor) : [];
      const wantsKey = left < 180 && key !== visitor && (choice[0]?.price ?? Infinity) < vault * 0.4;
      const spot = wantsKey ? choice[0] : pick(choice, dice);
      if (visitor && spot && dice() < (wantsKey ? 0.5 : 0.1)) buy(visitor, spot, timeOfDay);
    }
    if (now % 30 === 0) neighbourBuys(timeOfDay);
    if (left <= 1 && key?.kind !== 'machine') {
      const machine = players.at(-1);
      const spot = machine?.kind === 'machine' ? cheapestFor(machine)[0] : undefined;
      if (machine && spot && spot.price < vault * 0.45) buy(machine, spot, timeOfDay);
    }
    quiet++;
    if (--left <= 0) endRound();
  }

  function result(kind: Player['kind']) {
    const group = players.filter((player) => player.kind === kind);
    const total = (field: 'paid' | 'won' | 'keys') => group.reduce((sum, player) => sum + player[field], 0);
    return { keys: total('keys'), paid: total('paid'), won: total('won') };
  }
  return { people: result('person'), machines: result('machine'), neighbours: neighbour };
}

/** Two accounts buy a spot from each other until one of them wins the vault. */
export function hotSpotBetweenFriends({ price }: HotSpot) {
  let [paid, vault, next] = [price, splitPrice(price).vault, nextPrice(price)];
  for (let sales = 0; sales < 5; sales++) {
    const parts = splitPrice(next);
    paid += next - parts.seller - parts.owners;
    vault += parts.vault;
    next = nextPrice(next);
  }
  return prize(vault) - paid;
}
