/** What the trucks want. Twelve orders are a full day of the `farm` share. */
import { farm } from './farm.ts';
import { foods } from './foods.ts';

export const orderRules = {
  /** At a time. */
  trucks: 3,
  aDay: 12,
  skipMinutes: 20,
  /** What the goods would bring at the counter, as a part of the reward: delivering always pays more than selling. */
  goods: 0.6,
  /** Nobody has to fill a truck for hours: above this, orders only pay more. */
  mostGoods: 350,
  mostPieces: 8,
};

const garden = ['carrot', 'lettuce', 'corn', 'tomato'];

/** What somebody with these animals and machines can make from what anybody can grow. */
function products(owned: ReadonlySet<string>) {
  const made: string[] = [];
  for (const one of farm.filter(({ code }) => owned.has(code))) {
    if (one.kind === 'animal') made.push(one.product);
    else
      for (const [product, recipe] of Object.entries(one.recipes))
        if (Object.keys(recipe.in).every((code) => [...garden, ...made].includes(code))) made.push(product);
  }
  return made.length > 0 ? made : garden;
}

/**
 * What a truck that pays so much asks for: something from the farm, and as long as there is room, a crop. `dice` gives
 * numbers from 0 up to 1.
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
