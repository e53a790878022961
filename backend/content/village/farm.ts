import type { Animal, Machine } from '../../../records/worlds/village/farm.ts';

type Words = [code: string, icon: string, name: string];

function animal(
  lvl: number,
  [code, icon, name]: Words,
  [cost, max_n]: [cost: number, most: number],
  feed: Record<string, number>,
  [product, minutes]: [product: string, minutes: number],
): Animal {
  return { kind: 'animal', lvl, code, icon, name, cost, max_n, feed, product, minutes };
}

function machine(lvl: number, [code, icon, name]: Words, cost: number, recipes: Machine['recipes']): Machine {
  return { kind: 'machine', lvl, code, icon, name, cost, max_n: 1, recipes };
}

export const farm: (Animal | Machine)[] = [
  animal(1, ['hen', '🐔', 'Hen'], [600, 8], { corn: 1 }, ['egg', 45]),
  animal(4, ['hive', '🐝', 'Beehive'], [2_000, 4], {}, ['honey', 240]),
  animal(7, ['cow', '🐄', 'Cow'], [3_500, 6], { lettuce: 2 }, ['milk', 120]),
  animal(11, ['squirrel', '🐿️', 'Squirrel'], [6_000, 6], { corn: 1, carrot: 1 }, ['nuts', 180]),

  machine(2, ['popper', '🍿', 'Popcorn machine'], 2_000, { popcorn: { in: { corn: 2 }, m: 15 } }),
  machine(8, ['oven', '🔥', 'Stone oven'], 9_000, {
    croissant: { in: { milk: 1, egg: 1 }, m: 30 },
    cookies: { in: { egg: 1, honey: 1 }, m: 30 },
  }),
  machine(10, ['freezer', '🍦', 'Ice cream machine'], 18_000, {
    icecream: { in: { milk: 2, honey: 1 }, m: 60 },
  }),
  machine(13, ['pizzeria', '🍕', 'Pizza kitchen'], 35_000, {
    pizza: { in: { tomato: 3, milk: 1, corn: 1 }, m: 60 },
  }),
  machine(17, ['bakery', '🎂', 'Cake bakery'], 80_000, {
    nutcake: { in: { nuts: 3, egg: 2, milk: 1 }, m: 120 },
  }),
];
