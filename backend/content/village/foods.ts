import type { Food, FoodKind, Foods } from '../../../records/leisure/food.ts';

/**
 * Food at the counter of the Market Hall or at a stall costs this many times what selling it there brings. Restaurant
 * guests pay 1.4 times as much, so with a lower factor, players could earn by carrying food to a restaurant.
 */
export const COUNTER_FACTOR = 2.5;

/** The price at the counter or a stall for food that sells for `sell`. */
export function counterPrice(sell: number) {
  return Math.ceil(COUNTER_FACTOR * sell);
}

type Words = [code: string, icon: string, name: string];

function food(kind: FoodKind, [code, icon, name]: Words, sell: number, more: Partial<Food> = {}): Food {
  const plain = { buy: null, recipe: null, seed_coins: null, grow_h: null, yield: null };
  return { code, icon, name, kind, sell, ...plain, ...more };
}

function forGarden(kind: 'seed' | 'supply', words: Words) {
  return food(kind, words, 0);
}

function crop(
  words: Words,
  sell: number,
  [grow_h, harvest]: [hours: number, harvest: number],
  seed_coins: number | null,
  isBasic = false,
) {
  const buy = isBasic ? counterPrice(sell) : null;
  return food('crop', words, sell, { buy, seed_coins, grow_h, yield: harvest });
}

function fish(sell: number, words: Words, isBasic = false) {
  return food('fish', words, sell, { buy: isBasic ? counterPrice(sell) : null });
}

function dish(sell: number, words: Words, recipe: Foods) {
  return food('dish', words, sell, { recipe });
}

function made(kind: 'farm' | 'goods') {
  return (sell: number, words: Words) => food(kind, words, sell);
}

const product = made('farm');
const goods = made('goods');

/** In the order of all lists. */
export const foods: Food[] = [
  crop(['carrot', '🥕', 'Carrot'], 15, [2, 4], 25, true),
  crop(['lettuce', '🥬', 'Lettuce'], 20, [4, 5], 35, true),
  crop(['corn', '🌽', 'Corn'], 25, [6, 5], 40, true),
  crop(['tomato', '🍅', 'Tomato'], 28, [8, 6], 50, true),
  crop(['pumpkin', '🎃', 'Pumpkin'], 90, [20, 4], 100),
  crop(['strawberry', '🍓', 'Strawberry'], 55, [12, 8], null),
  crop(['melon', '🍈', 'Melon'], 140, [24, 6], null),

  fish(30, ['sardine', '🐟', 'Sardine'], true),
  fish(50, ['mackerel', '🐟', 'Mackerel'], true),
  fish(80, ['cod', '🐟', 'Cod'], true),
  fish(150, ['salmon', '🐟', 'Salmon']),
  fish(200, ['tuna', '🐟', 'Tuna']),
  fish(280, ['lobster', '🦞', 'Lobster']),
  fish(330, ['swordfish', '🐟', 'Swordfish']),
  fish(1_000, ['koi', '🎏', 'Golden koi']),

  product(36, ['egg', '🥚', 'Egg']),
  product(50, ['honey', '🍯', 'Honey']),
  product(60, ['milk', '🥛', 'Milk']),
  product(65, ['nuts', '🌰', 'Nuts']),

  goods(70, ['popcorn', '🍿', 'Popcorn']),
  goods(115, ['croissant', '🥐', 'Croissant']),
  goods(120, ['cookies', '🍪', 'Honey cookies']),
  goods(220, ['icecream', '🍦', 'Ice cream']),
  goods(260, ['pizza', '🍕', 'Pizza']),
  goods(365, ['nutcake', '🎂', 'Nut cake']),

  dish(105, ['salad', '🥗', 'Garden salad'], { lettuce: 2, tomato: 1, carrot: 1 }),
  dish(110, ['vegsoup', '🥣', 'Vegetable soup'], { carrot: 2, corn: 1, tomato: 1 }),
  dish(170, ['fishtacos', '🌮', 'Fish tacos'], { cod: 1, corn: 1, lettuce: 1 }),
  dish(240, ['grillsalmon', '🐟', 'Grilled salmon'], { salmon: 1, tomato: 1 }),
  dish(290, ['sushi', '🍣', 'Sushi'], { salmon: 1, mackerel: 1, lettuce: 1 }),
  dish(300, ['pumpkinpie', '🥧', 'Pumpkin pie'], { pumpkin: 2, egg: 1 }),
  dish(430, ['strawcake', '🍰', 'Strawberry cake'], { strawberry: 4, egg: 1, milk: 1 }),
  dish(480, ['melonsorbet', '🍧', 'Melon sorbet'], { melon: 2, honey: 1 }),
  dish(790, ['lobsterfeast', '🦞', 'Lobster feast'], { lobster: 2, corn: 2 }),
  dish(1_100, ['captainfeast', '🍽️', "Captain's feast"], { tuna: 1, swordfish: 1, lobster: 1, tomato: 1 }),

  forGarden('seed', ['seed_strawberry', '🌱', 'Strawberry seeds']),
  forGarden('seed', ['seed_melon', '🌱', 'Melon seeds']),
  forGarden('supply', ['fertilizer', '🧪', 'Fertilizer']),
];
