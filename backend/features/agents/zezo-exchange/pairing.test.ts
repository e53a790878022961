import { expect, test } from 'vitest';
import { buyingPrice, requiredReserve, sellingPrice } from '../../../city/economy/markets/zezo-exchange.ts';
import { seededDice } from '../../../city/founding/dice.ts';
import { buyAll, type Client, type Deal, giveBackAll, type Market, type Order } from './pairing.ts';

const FIRST = 50;
const FEE = 0.05;
const START = 100_000;
const SHARES = 1000;
const friends = ['ada', 'ben', 'cem', 'dot'];

test("trades among friends can't exhaust the city's reserve, and cost them the fees", async () => {
  const dice = seededDice(7);
  const pick = (most: number) => Math.floor(dice() * most);
  const funds = new Map([...friends, 'city'].map((name) => [name, name === 'city' ? 0 : START]));
  const owned = new Map(friends.map((name) => [name, 0]));
  const move = (from: string, to: string, korl: number) => {
    funds.set(from, (funds.get(from) ?? 0) - korl);
    funds.set(to, (funds.get(to) ?? 0) + korl * (1 - FEE));
  };
  const count = () => [...owned.values()].reduce((sum, shares) => sum + shares, 0);
  let clients = new Map<string, Client>();
  let id = 0;
  let traded = 0;

  function hand({ price, qty, bid, ask }: Deal) {
    const [buyer, seller] = [bid?.player, ask?.player];
    expect(buyer).not.toBe(seller);
    traded += qty;
    move(buyer ?? 'city', seller ?? 'city', price * qty);
    if (buyer) owned.set(buyer, (owned.get(buyer) ?? 0) + qty);
    if (seller) owned.set(seller, (owned.get(seller) ?? 0) - qty);
  }

  for (let round = 0; round < 5000; round++) {
    // Starts a new day, with a price that the friends may have driven up.
    if (round % 5 === 0) clients = new Map();
    const asks = sellingPrice(FIRST, dice());
    const counter = { code: 'AIR', asks, gives: buyingPrice(FIRST), shares: SHARES, left: SHARES - count() };
    for (const name of friends) {
      const { bought = 0, returned = 0 } = clients.get(name) ?? {};
      clients.set(name, { owned: owned.get(name) ?? 0, bought, returned });
    }
    const floor: Market = { counter, clients, funds: new Map(funds), agreed: async () => true };
    const order = (player: string, remaining: number): Order => ({
      id: ++id,
      player,
      wallet: player,
      price: 1 + pick(100),
      remaining,
    });
    const orders = friends.map((name) => ({ name, sells: (owned.get(name) ?? 0) > 0 && dice() < 0.5 }));
    const offers = orders.flatMap(({ name, sells }) => (sells ? order(name, owned.get(name) ?? 0) : []));
    const bids = orders.flatMap(({ name, sells }) => (sells ? [] : order(name, 1 + pick(80))));
    offers.sort((one, other) => one.price - other.price);
    bids.sort((one, other) => other.price - one.price);
    const deals = await buyAll(bids, offers, floor);
    deals.forEach(hand);
    floor.funds.set('city', funds.get('city') ?? 0);
    giveBackAll(offers, 'city', floor).forEach(hand);

    expect(Math.min(...owned.values(), SHARES - count())).toBeGreaterThanOrEqual(0);
    expect(Math.min(...funds.values())).toBeGreaterThanOrEqual(-1e-6);
    expect(funds.get('city')).toBeGreaterThanOrEqual(requiredReserve(FIRST, count()) - 1e-6);
    const together = friends.reduce((sum, name) => sum + (funds.get(name) ?? 0), 0);
    expect(together + count() * counter.gives * (1 - FEE)).toBeLessThanOrEqual(START * friends.length + 1e-6);
  }
  expect(traded).toBeGreaterThan(1000);
});
