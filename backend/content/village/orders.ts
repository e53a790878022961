/** Orders of the trucks. Twelve of them pay a daily `farm` reward. */
import { farm } from './farm.ts';
import { foods } from './foods.ts';

export const orderRules = {
  /** The value of the goods at the counter, as a share of the reward. Delivering always pays more than selling. */
  goods: 0.6,
  /** Limits the value of the goods, so that filling a truck doesn't take hours. */
  mostGoods: 350,
  mostPieces: 8,
};

const garden = ['carrot', 'lettuce', 'corn', 'tomato'];

/** Returns what a player with these animals and machines can make from common crops. */
function products(owned: ReadonlySet<string>) {
  const codes: string[] = [];
  for (const one of farm.filter(({ code }) => owned.has(code))) {
    if (one.kind === 'animal') codes.push(one.product);
    else
      for (const [product, recipe] of Object.entries(one.recipes))
        if (Object.keys(recipe.in).every((code) => [...garden, ...codes].includes(code))) codes.push(product);
  }
  return codes.length > 0 ? codes : garden;
}

/**
 * Picks the goods for a truck: a product of the farm and, if there is room, a crop. `dice` returns numbers from 0 to 1.
 */
export function drawOrder(owned: ReadonlySet<string>, reward: number, dice: () => number) {
  const { goods, mostGoods, mostPieces } = orderRules;
  let room = Math.min(mostGoods, goods * reward);
  const need: Record<string, number> = {};
  for (const codes of [products(owned), garden]) {
    const fitting = foods.filter(({ code, sell }) => codes.includes(code) && !need[code] && sell <= room);
    const food = fitting[Math.floor(dice() * fitting.length)];
    if (!food) continue;
    const pieces = Math.min(mostPieces, Math.floor((room * (0.5 + dice() / 2)) / food.sell));
    need[food.code] = Math.max(1, pieces);
    room -= food.sell * Math.max(1, pieces);
  }
  return Object.keys(need).length > 0 ? need : { carrot: 1 };
}
