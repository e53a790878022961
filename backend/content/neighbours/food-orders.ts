/** Food that AI players order from players, and where it is served. */
export const foodOrders: [shop: string, code: string][] = [
  ['restaurant', 'sardine'],
  ['restaurant', 'cod'],
  ['restaurant', 'tomato'],
  ['hotel', 'mackerel'],
  ['hotel', 'salmon'],
  ['lemonade', 'carrot'],
  ['coffee', 'salad'],
  ['bakery', 'pumpkin'],
  ['tikibar', 'fishtacos'],
  ['casino', 'lobster'],
];

/** Pieces of each per day, and the price as a multiple of the Market Hall's. */
export const neighboursOrder = { daily: 20, pay: 1.2 };
