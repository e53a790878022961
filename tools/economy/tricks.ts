/** Single-step exploits that players might try. `schemes/` searches for longer ones. */

import { savingsInterest, splitDebt, worthWithoutMortgage } from '../../backend/city/economy/bank.ts';
import { catalogue, itemByCode } from '../../backend/city/economy/catalogue.ts';
import { bonusPercent, clanBonus, weekProfit } from '../../backend/city/economy/clan-bonus.ts';
import { landRefund } from '../../backend/city/economy/land.ts';
import { result } from '../../backend/city/economy/markets/auctions.ts';
import { winnings } from '../../backend/city/economy/markets/big-game.ts';
import { dividend, sharesOf } from '../../backend/city/economy/markets/companies.ts';
import { cityPays, LEFTOVER_FACTOR, piecesIn } from '../../backend/city/economy/markets/goods.ts';
import { coinsFor, nextPrice, normalRandom, sharesFor } from '../../backend/city/economy/markets/stocks.ts';
import {
  buyingPrice,
  neighboursPrices,
  sellingPrice,
} from '../../backend/city/economy/markets/zezo-exchange.ts';
import { racePoints } from '../../backend/city/economy/race.ts';
import { mapIncome, reward } from '../../backend/city/economy/rewards.ts';
import { influence } from '../../backend/city/economy/war.ts';
import { seededDice } from '../../backend/city/founding/dice.ts';
import { goods, recipes } from '../../backend/content/agents/work.ts';
import { winsWith } from '../../backend/content/leisure/races.ts';
import { foodOrders, neighboursOrder } from '../../backend/content/neighbours/food-orders.ts';
import { companies } from '../../backend/content/town/companies.ts';
import { hotSpots } from '../../backend/content/town/hot-properties.ts';
import { farm } from '../../backend/content/village/farm.ts';
import { counterPrice, foods } from '../../backend/content/village/foods.ts';
import { drawOrder } from '../../backend/content/village/orders.ts';
import { firstPrices } from '../../backend/content/zezo-exchange/listings.ts';
import type { JobKey } from '../../records/agents/work.ts';
import { exchangeRules } from '../../records/agents/zezo-exchange.ts';
import { buildingRefund, upgradeCost } from '../../records/buildings.ts';
import { landPrice } from '../../records/land/land-price.ts';
import { type Face, reel, slotPays, slotStakes } from '../../records/leisure/arcade.ts';
import type { Foods } from '../../records/leisure/food.ts';
import { paidByGuests } from '../../records/leisure/menus.ts';
import { raceRules } from '../../records/leisure/races.ts';
import { paidToSupplier } from '../../records/leisure/supply.ts';
import { loanOwed, mortgage } from '../../records/money/bank.ts';
import { costOf, mostShares, refundOf } from '../../records/money/companies.ts';
import { MEME_PRICE } from '../../records/trading/memes.ts';
import { truckRules } from '../../records/worlds/village/farm.ts';
import { PLOT_WORTH, sum } from './player.ts';
import { hotSpotBetweenFriends } from './town/hot-rounds.ts';

function pointsFor(played: number, invested: number) {
  return racePoints({ played, invested, worth: 600_000, days: 0, hours: 0 }).progress;
}

/** The average daily profit from 10,000 coins when buying assets that have just risen. */
function followTheMarket() {
  const dice = seededDice(1);
  const asset = { kind: 'crypto', swing: 0.8 } as const;
  const draw = (price: number) =>
    nextPrice(price, asset, 1 / 365, { market: normalRandom(dice), own: normalRandom(dice) });
  let price = 100;
  let won = 0;
  let trades = 0;
  for (let day = 0; day < 400_000; day++) {
    const next = draw(price);
    if (next > price) {
      won += coinsFor(sharesFor(10_000, next), draw(next)) - 10_000;
      trades++;
    }
    price = day % 365 ? next : 100;
  }
  return won / trades;
}

/** Buys as many shares as allowed, and sells them after friends have bought the rest. */
function sharesBeforeFriends() {
  const shares = sharesOf(1);
  const own = mostShares(shares);
  return Math.max(
    ...companies.map(({ price }) => refundOf(price, own, shares, shares) - costOf(price, own, 0, shares)),
  );
}

/** Buys before midnight, and sells after the next one, with the first dividend. */
function sharesForADay() {
  const shares = sharesOf(1);
  return Math.max(
    ...companies.map((company) => {
      const paid = costOf(company.price, 100, 0, shares);
      return refundOf(company.price, 100, 100, shares) + 100 * dividend(company, 1e9, shares) - paid;
    }),
  );
}

/** In $KORL: buys from the city when business is bad, and sells when it is best. */
function sharesForKorl() {
  const after = 1 - exchangeRules.fee;
  const gains = Object.values(firstPrices).map(
    (first) => after * buyingPrice(first) - sellingPrice(first, 0),
  );
  return exchangeRules.aDay * Math.max(...gains);
}

/** In $KORL: buys fifty shares from the cheapest AI player or the city, and sells them to the highest bidder. */
function sharesOfNeighbours() {
  const gains = Object.values(firstPrices).map((first) => {
    const paid = Math.min(sellingPrice(first, 0), neighboursPrices(first, 0).sell_above);
    return (1 - exchangeRules.fee) * neighboursPrices(first, 1).buy_below - paid;
  });
  return exchangeRules.aDay * Math.max(...gains);
}

/** In points, per 10,000: buys a meme, and sells it after AI players have liked it, at the best target price. */
function waitForVotes() {
  const dice = seededDice(5);
  const { vote } = MEME_PRICE;
  const people = 20_000;
  const wins = [1.04, 1.1, 1.25].map((factor) => {
    let worth = 0;
    for (let person = 0; person < people; person++) {
      let price = 1;
      for (let votes = 0; votes < 200 && price < factor; votes++) price *= dice() < 0.5 ? 1 + vote : 1 - vote;
      worth += price * (1 - vote);
    }
    return worth / people - 1;
  });
  return 10_000 * Math.max(...wins);
}

const boughtFor = new Map(foods.map(({ code, sell }) => [code, counterPrice(sell)]));

function priceOf(foods: Foods) {
  return sum(Object.entries(foods).map(([code, pieces]) => pieces * (boughtFor.get(code) ?? 0)));
}

function cookAndSell() {
  return Math.max(...foods.map(({ recipe, sell }) => (recipe ? sell - priceOf(recipe) : -sell)));
}

/** Serves food to guests that was bought, or made from bought ingredients. */
function serveBoughtFood() {
  return Math.max(
    ...foods.map(({ recipe, sell }) => paidByGuests(sell) - (recipe ? priceOf(recipe) : counterPrice(sell))),
  );
}

/** The same for the daily orders of AI players' restaurants. */
function deliverBoughtFood() {
  const sells = new Map(foods.map(({ code, sell, recipe }) => [code, { sell, recipe }]));
  return Math.max(
    ...foodOrders.map(([, code]) => {
      const { sell = 0, recipe } = sells.get(code) ?? {};
      const paid = paidToSupplier(Math.round(neighboursOrder.pay * sell));
      return paid - (recipe ? priceOf(recipe) : counterPrice(sell));
    }),
  );
}

/** Everything that agents make, with its hours and its profit. */
const products = Object.entries(recipes).flatMap(([job, recipe]) =>
  recipe.map(({ makes, needs, costs, hours }) => {
    const price = goods[makes].usual;
    const paid = cityPays(job as JobKey, price, 1);
    return { hours, price, paid, gain: paid - costs - sum(needs.map((good) => goods[good].usual)) };
  }),
);

/** The profit of an agent that changes its job every hour, compared with the best permanent job. */
function changeJobsEveryHour() {
  const first = Math.max(...products.map(({ hours, gain }) => gain * piecesIn(1 / hours, 0, 1)));
  return first - Math.max(...products.map(({ hours, gain }) => gain / hours));
}

/** A grocer buys all goods of a friend's agent, and sells them to the city by changing its job. */
function giveUpFriendsGoods() {
  return Math.max(...products.map(({ price, paid }) => LEFTOVER_FACTOR * price - paid));
}

/** The average profit of a truck at this level with bought food. Later orders need no more, and pay more. */
function loadBoughtFood(level: number) {
  const dice = seededDice(1);
  const coins = reward('farm', level, 1 / truckRules.aDay);
  const owned = new Set(farm.filter(({ lvl }) => lvl <= level).map(({ code }) => code));
  return sum(Array.from({ length: 1_000 }, () => coins - priceOf(drawOrder(owned, coins, dice)))) / 1_000;
}

/** The average profit per coin staked on the slot machine, over all combinations. */
function slotsBring() {
  const faces = Object.entries(reel).flatMap(([face, count]) => Array<Face>(count).fill(face as Face));
  const pays = faces.flatMap((one) =>
    faces.flatMap((two) => faces.map((three) => slotPays([one, two, three]))),
  );
  return sum(pays) / pays.length - 1;
}

/** The same for a street race in the best car. */
function raceBrings() {
  const wins = Math.max(...Object.values(winsWith)) / 100;
  const [first = 0, ...others] = raceRules.pays;
  return wins * first + ((1 - wins) / others.length) * sum(others) - 1;
}

/** Bets half of the points on rising and half on falling prices, and only closes the winning half before the bonus. */
function bothWaysAtTheDesk() {
  const [closed, stillOpen] = [10, -10];
  return clanBonus(weekProfit(closed + stillOpen), bonusPercent(10, 5));
}

/** The profit of each exploit. None may be above 0. */
export function tricks(): [string, number][] {
  const buildable = catalogue.filter(({ lvl, cost }) => lvl < 99 && cost > 0);
  const everyDiscount = { clanDistrict: true, cheapLand: true, parcel: 15 };
  const parcel = landPrice(PLOT_WORTH, { plotsOwned: 0, free: 1, ...everyDiscount });
  const home = itemByCode.get('ck_bighouse');
  if (!home) throw new Error('no home to buy on a mortgage');
  const { now, weekly, weeks } = mortgage(home.cost);
  const saved = { amount: 100_000, counted: 100_000 };
  const bids = [
    { bidder: 'buyer', amount: 5_000 },
    { bidder: 'friend of the seller', amount: 9_000 },
  ];
  return [
    ['buy land with every discount, sell it', landRefund(parcel) - parcel],
    ['build and sell', Math.max(...buildable.map((item) => buildingRefund(item) - item.cost))],
    [
      'upgrade, then sell',
      Math.max(...buildable.map((item) => buildingRefund(item) - item.cost - upgradeCost(item, 0))),
    ],
    [
      'build for the visitors of a day, sell it',
      Math.max(
        ...buildable.map((item) => buildingRefund(item) - item.cost + mapIncome({ zezo: item.cost }, 7)),
      ),
    ],
    ['save over midnight only', savingsInterest({ amount: 100_000, counted: 0 }, 1, true)],
    ['pass a hot spot between friends', Math.max(...hotSpots.map(hotSpotBetweenFriends))],
    ['mortgage a home, sell it', buildingRefund(home, weekly * weeks) - now],
    ['mortgage a home for a higher level', worthWithoutMortgage(home.cost, weekly * weeks) - now],
    ['borrow and save', savingsInterest(saved, 14, true) + 100_000 - loanOwed(100_000, 14)],
    ['buy a stock, sell it at once', coinsFor(sharesFor(10_000, 7), 7) - 10_000],
    ['buy what has just risen, sell it a day later', followTheMarket()],
    ['buy shares, sell them at once', refundOf(300, 200, 200, 1_000) - costOf(300, 200, 0, 1_000)],
    ['buy shares, sell them when friends have bought', sharesBeforeFriends()],
    ['buy shares for one dividend', sharesForADay()],
    ['buy shares for $KORL, give them back when business is better', sharesForKorl()],
    ["buy shares from a neighbour's agent, sell them to another one later", sharesOfNeighbours()],
    ['buy memes before neighbours vote, sell them after that', waitForVotes()],
    ['bet on Bulls and Bears with two accounts', winnings(5_000) - 2 * 5_000],
    ['lend to an empty account, collect', splitDebt(130_000, 0).now],
    [
      "drive up a friend's auction without paying",
      (result(100, bids, new Set(['friend of the seller']))?.amount ?? 0) - 100,
    ],
    ['cook what the counter and the stalls sell, sell the dishes', cookAndSell()],
    ['serve bought food to guests', serveBoughtFood()],
    ["deliver bought food to neighbours' restaurants", deliverBoughtFood()],
    ['have an agent change its job every hour', changeJobsEveryHour()],
    ["have an agent buy a friend's goods and give them up", giveUpFriendsGoods()],
    ['load trucks with bought food', Math.max(...[1, 5, 10, 15].map(loadBoughtFood))],
    ['stake 5,000 on the slots all day', 5_000 * slotStakes.aDay * slotsBring()],
    ['drive every street race in a supercar', 10_000 * raceRules.aDay * raceBrings()],
    ['buy and short the same for the clan bonus', bothWaysAtTheDesk()],
    ['race: invest what was saved up', pointsFor(200_000, 900_000) - pointsFor(200_000, 200_000)],
    ['race: earn much and keep it', pointsFor(900_000, 200_000) - pointsFor(200_000, 200_000)],
    ['war: move a tower in an hour before Monday', influence(1_000_000, 60) - 1_000_000 / 100],
  ];
}
