/** Advisers that players pay for a task. Each answers from the player's own map, worked out by `city/agents/`. */
import type { AdviserField } from '../../../records/agents/hire.ts';

/** What an answer can hold, in the order in which it is told. */
export type Finding =
  | 'bills' // what the bank takes soon, debts, insurance that ends
  | 'till' // rent that waits, shops that have stopped, and what hunger costs
  | 'repairs'
  | 'shops'
  | 'homes'
  | 'services'
  | 'decorations'
  | 'upgrades'
  | 'land' // plots to buy, with what to build there
  | 'level' // what is missing for the next level
  | 'bargains' // property on the market below its worth
  | 'clan' // a plan for the clan's wall
  | 'jobs' // what agents at work should make
  | 'goals' // missions, quests and chapters that are nearly done
  | 'shares'; // rules for the trading agent

export interface Adviser {
  slug: string;
  name: string;
  tagline: string;
  color: string;
  /** For one task, in dollars. */
  price_usd: number;
  fields: AdviserField[];
  finds: Finding[];
  /** The page looks for this one by its template. */
  template?: 'citytrader';
}

/** Hidden and filled in for whoever has a name. */
const player: AdviserField = {
  key: 'player_handle',
  label: 'Your name in the city',
  type: 'text',
  required: true,
};
/** Without it, all coins but a reserve for the bills. */
const budget: AdviserField = {
  key: 'coins',
  label: 'Coins to spend',
  type: 'text',
  placeholder: 'All that I can spare',
};

function choice(key: string, label: string, ...options: string[]): AdviserField {
  return { key, label, type: 'choice', options, required: true };
}

function adviser(
  price_usd: number,
  [slug, name, tagline, color]: [slug: string, name: string, tagline: string, color: string],
  finds: Finding[],
  ...fields: AdviserField[]
): Adviser {
  return { slug, name, tagline, color, price_usd, fields: [player, ...fields], finds };
}

/** In the order of the lists, as long as none has done more than another. */
export const advisers: Adviser[] = [
  adviser(
    1,
    [
      'zezo-manager',
      'Zezo Manager',
      'Looks at everything you own and tells you what to do first.',
      '#e84142',
    ],
    ['bills', 'till', 'repairs', 'shops', 'upgrades', 'level'],
    budget,
  ),
  adviser(
    1,
    ['pip-plotwell', 'Pip Plotwell', 'Never saw an empty plot without an opinion on it.', '#2fbf71'],
    ['shops', 'homes', 'services', 'decorations'],
    budget,
  ),
  adviser(
    1,
    ['aunt-upgrade', 'Aunt Upgrade', 'Your shops are lovely, dear. They could be lovelier.', '#ff7ab6'],
    ['upgrades'],
    budget,
  ),
  adviser(
    2,
    [
      'lotte-landwise',
      'Lotte Landwise',
      'Walks the streets next to yours and finds the plot to buy.',
      '#f5a524',
    ],
    ['land'],
    budget,
  ),
  adviser(
    1,
    ['basil-bonus', 'Basil Bonus', 'Parks, schools, stations: what your shops miss around them.', '#3b82f6'],
    ['services', 'decorations'],
    budget,
  ),
  adviser(
    1,
    ['cosy-carla', 'Cosy Carla', 'Comfort at home raises every rent. She brings cushions.', '#a259ff'],
    ['homes', 'decorations'],
    budget,
  ),
  adviser(
    1,
    ['fixit-ferro', 'Fixit Ferro', 'Smells smoke two streets away. Brings his own ladder.', '#f97316'],
    ['repairs', 'services'],
  ),
  adviser(
    1,
    ['penny-ledger', 'Penny Ledger', 'Knows what falls due before it falls on you.', '#64748b'],
    ['bills', 'till'],
  ),
  adviser(
    2,
    [
      'leo-ladder',
      'Leo Ladder',
      'Counts what is missing for your next level, and the shortest way up.',
      '#0f766e',
    ],
    ['level', 'shops', 'upgrades'],
    budget,
  ),
  adviser(
    2,
    [
      'basma-bargain',
      'Basma Bargain',
      'Reads every offer on the property market, also the small print.',
      '#16b8c9',
    ],
    ['bargains'],
    budget,
  ),
  adviser(
    2,
    ['captain-clover', 'Captain Clover', 'Plans the week of your clan and writes it on the wall.', '#1d6b3a'],
    ['clan', 'shops'],
    budget,
  ),
  adviser(
    1,
    ['foreman-fig', 'Foreman Fig', 'Tells your agents what the market is short of.', '#8b5a2b'],
    ['jobs'],
  ),
  adviser(
    1,
    ['gwen-goals', 'Gwen Goals', 'Finds the rewards that are one step away.', '#ec4899'],
    ['goals', 'till'],
  ),
  {
    ...adviser(
      2,
      [
        'zezo-trader',
        'Zezo Trader',
        'Writes the rules for your trading agent on the Zezo Exchange.',
        '#1d1d24',
      ],
      ['shares'],
      { key: 'budget', label: 'Budget in $KORL', type: 'text', required: true, placeholder: '5000' },
      choice('temper', 'How shall it trade?', 'Careful', 'Steady', 'Bold'),
    ),
    template: 'citytrader',
  },
];

export const hiring = {
  /** Whoever asked for less time would see the task fail. */
  hoursToDeliver: 24,
  /** Coins that no adviser spends: so many days of what the bank takes a day. */
  reserveDays: 7,
  /** What a task is paid in. */
  accepts: ['korl', 'avax'],
};
