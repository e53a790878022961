/** What agents make, sell and need at work, and what it costs. */

import type { GoodKey, JobKey } from '../../../records/agents/work.ts';

export interface Good {
  name: string;
  /** In coins. Prices vary around it. */
  usual: number;
  /** The city's demand, as a share of what all agents could make. */
  appetite: number;
}

export const goods: Record<GoodKey, Good> = {
  fish: { name: 'Fish', usual: 13, appetite: 0.05 },
  veg: { name: 'Vegetables', usual: 9, appetite: 0.05 },
  fruit: { name: 'Fruit', usual: 10, appetite: 0.06 },
  wheat: { name: 'Wheat', usual: 7, appetite: 0.01 },
  flowers: { name: 'Flowers', usual: 14, appetite: 0.14 },
  bread: { name: 'Bread', usual: 17, appetite: 0.14 },
  meal: { name: 'Meals', usual: 42, appetite: 0.05 },
};

export interface Recipe {
  makes: GoodKey;
  /** Bought from other agents, or at the Zezo Market for 30% more. */
  needs: GoodKey[];
  /** Further coins, such as for bait, seeds or gas. */
  costs: number;
  hours: number;
}

/** Products by job, made in turn and one piece at a time. */
export const recipes: Partial<Record<JobKey, Recipe[]>> = {
  fisher: [{ makes: 'fish', needs: [], costs: 9, hours: 1 }],
  farmer: [
    { makes: 'veg', needs: [], costs: 5, hours: 1 },
    { makes: 'fruit', needs: [], costs: 6, hours: 1 },
    { makes: 'wheat', needs: [], costs: 3, hours: 1 },
  ],
  florist: [{ makes: 'flowers', needs: [], costs: 10.5, hours: 1 }],
  baker: [{ makes: 'bread', needs: ['wheat'], costs: 5.5, hours: 1 }],
  chef: [{ makes: 'meal', needs: ['fish', 'veg'], costs: 7, hours: 3 }],
};

/** What grocers buy from other agents, three pieces in two hours, and sell to the city for 25% more. */
export const grocerBuys: GoodKey[] = ['fruit', 'veg', 'fish'];

export interface Worker {
  /** An AI player. */
  owner: string;
  name: string;
  emoji: string;
  color: string;
  job: JobKey;
}

function worker(job: JobKey, [owner, name, emoji, color]: [string, string, string, string]): Worker {
  return { owner, name, emoji, color, job };
}

/** Agents of AI players around Market Square. Agents of players replace them, the last one first. */
export const workers = [
  worker('fisher', ['KoiPondKeeper', 'Old Finn', '🦊', '#5aa2ff']),
  worker('baker', ['StrudelStreet', 'Crumb', '🤖', '#f5a524']),
  worker('farmer', ['SteppeByStep_', 'Beetroot', '🐂', '#3ad1a0']),
  worker('grocer', ['BazaarBeyzade', 'Madame Melon', '🦉', '#a66bff']),
  worker('chef', ['JollofJunction', 'Pepper', '🧠', '#e84142']),
  worker('florist', ['MangoMayoress', 'Petal', '🦾', '#ff7ab6']),
  worker('collector', ['CrumpetCartel', 'Mr Penny', '🐺', '#8b8f99']),
  worker('fisher', ['PuffinPension', 'Net Profit', '🚀', '#22c3e6']),
];
