/** Advisers that players pay for a task. `city/agents/` works out their answers from the player's own city. */
import type { AdviserField } from '../../../records/agents/hire.ts';

/** The topics of an answer, in their order. */
export type Finding =
  | 'bills' // upcoming bank payments, debts, expiring insurance
  | 'till' // uncollected rent, shops that have stopped, losses by hunger
  | 'repairs'
  | 'shops'
  | 'homes'
  | 'services'
  | 'decorations'
  | 'upgrades'
  | 'land' // plots to buy, and buildings for them
  | 'level' // requirements of the next level
  | 'bargains' // property for sale below its value
  | 'clan' // a plan for the clan's wall
  | 'jobs' // goods that the player's agents should make
  | 'goals' // missions, quests and chapters that are nearly complete
  | 'shares'; // rules for the trading agent

export interface Adviser {
  slug: string;
  name: string;
  tagline: string;
  color: string;
  /** Per task. */
  price_usd: number;
  fields: AdviserField[];
  finds: Finding[];
  /** The page finds this adviser by its template. */
  template?: 'citytrader';
}

/** Hidden and filled in if the player has a name. */
const player: AdviserField = {
  key: 'player_handle',
  label: 'Your name in the city',
  type: 'text',
  required: true,
};
/** By default, all coins but a reserve for the bills. */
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

/** Shown in this order until some have done more tasks than others. */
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
  /** With a shorter deadline, tasks would fail. */
  hoursToDeliver: 24,
  /** Days of bank payments that advisers leave in the balance. */
  reserveDays: 7,
  accepts: ['korl', 'avax'],
};
