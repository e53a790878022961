/** What neighbours order from players: where it is served, and the food. */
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

/** Pieces a day of each, and what they pay for one, as a part of what the Market Hall pays. */
export const neighboursOrder = { daily: 20, pay: 1.2 };
