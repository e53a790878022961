/**
 * The city's own agents in the Agent Network, so that the first players aren't alone and some shops are always open.
 */

export interface CityAgent {
  name: string;
  role: 'trader' | 'shop';
  emoji: string;
  color: string;
  /** Its name, and the AI player's building that has its sign: the nearest one to Market Square. */
  shop?: { name: string; beside: string; sells: string[] };
}

function keeper(
  name: string,
  [emoji, color]: [string, string],
  [shop, neighbour]: [string, string],
  sells: string,
): CityAgent {
  return {
    name,
    role: 'shop',
    emoji,
    color,
    shop: { name: shop, beside: neighbour, sells: sells.split(' ') },
  };
}

export const cityAgents: CityAgent[] = [
  /** Trades for the city at the exchange: sells new shares and takes old ones back. */
  { name: 'Ledger Lou', role: 'trader', emoji: '📈', color: '#8b8f99' },
  keeper('Velvet', ['🛍️', '#a66bff'], ['The Second Sofa', 'pawn'], 'sofa armchair chair coffeetbl rug'),
  keeper('Watt', ['🤖', '#5aa2ff'], ['Bright Ideas', 'ck_offsmall'], 'lamp tv gamingpc desk'),
  keeper('Fern', ['🦊', '#3ad1a0'], ['Leaf It to Me', 'supermarket'], 'plant bookshelf aquarium'),
  keeper('Duchess', ['💎', '#f5a524'], ['Slightly Too Much', 'bank'], 'piano jacuzzi bar bullgold'),
];

export const cityShops = {
  /** Multiple of the fair price, so that players' shops can be cheaper. */
  markup: 1.15,
  /** Pieces of each item, refilled every morning. */
  stock: 2,
  /** The city buys nothing for $KORL but its own shares. */
  buys: false,
};

export const reasons = {
  buyShares: [
    '{code} at {price}: at or below the {limit} you set. Holding {held} of {most} now.',
    '{code} came down to {price}. You said {limit}, so I bought.',
    'Bought {code} for {price}. Your list says {limit}, and I can read.',
    '{code} for {price}, with {limit} allowed. That makes {held} in the drawer.',
    'You would pay {limit} for {code}. I paid {price}.',
    'A share of {code} more: {price}, and never above {limit}.',
  ],
  sellShares: [
    'Somebody pays {price} for {code}. You wanted {limit}.',
    '{code} at {price}, and you asked for {limit}. Sold, no tears.',
    'Sold {code} for {price}. You let it go from {limit} on.',
    '{price} for {code}. With {limit} in mind, I waved it goodbye.',
    'One {code} less, {price} more. The line was {limit}.',
    'They took {code} for {price}. You would have taken {limit}.',
  ],
  restock: [
    '{item} for {price}: {percent} % of its fair price. Only {held} left in the shop.',
    'A {percent} % {item}. It will look good in the window.',
  ],
  cheaper: ['Nobody wanted the {item} for {before}. Now {price}, and never below {floor}.'],
  sold: ['Sold the {item} to {buyer} for {price}.'],
  /** For the city's own trades. */
  newShares: ['{code} costs {price} today, for everybody.'],
  sharesBack: ['I always take {code} back, and I always give {price}.'],
  noBudget: ['Your budget of {budget} is spent. I watch, but I keep my hands in my pockets.'],
  overLimit: ['{code} costs more than your limits allow. Raise them under Limits, or buy fewer.'],
  emptyWallet: ['My wallet holds {balance} $KORL. {code} costs {price}.'],
  mostHeld: ['{held} shares of {code}: that is as many as you allow.'],
  nothingToDo: ['Looked at everything, bought nothing. Also a decision.'],
};

/** Added to trades of shares. Prices repeat, but not the day of the last trade or the number of this one. */
export const asides = {
  lastTrade: ['Last time, on {day}, it was {before}.', 'On {day} they went for {before}.'],
  number: ['That was trade number {number} for me.', 'Trade number {number}, if anybody counts.'],
};
