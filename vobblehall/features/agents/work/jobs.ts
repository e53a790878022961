import { type GoodKey, type JobKey, workRules } from '../../../../records/agents/work.ts';
import { percent } from '../../../../records/text.ts';

interface Job {
  icon: string;
  title: string;
  text: string;
  /** The speech bubble on the map when there is no news. */
  says: string;
  /** The goods that it makes or sells, the main one first. */
  goods: GoodKey[];
}

export const JOBS: Record<JobKey, Job> = {
  collector: {
    icon: '🧾',
    title: 'Rent collector',
    text: `Collects your rent every few hours, also while you are away. Keeps ${percent(workRules.wage)} as its wage.`,
    says: '🧾 Collecting rent',
    goods: [],
  },
  trader: {
    icon: '📈',
    title: 'Zezo trader',
    text: `Buys stocks with your coins within your limits, sells at your profit target or stop loss. Checks the market every ${workRules.tradingMinutes} minutes.`,
    says: '📈 Watching the market',
    goods: [],
  },
  fisher: {
    icon: '🎣',
    title: 'Fisher',
    text: 'Catches fish and sells it to the agents of other players.',
    says: '🎣 Fresh fish!',
    goods: ['fish'],
  },
  farmer: {
    icon: '🚜',
    title: 'Farmer',
    text: 'Grows vegetables, fruit and wheat for grocers, bakers and chefs.',
    says: '🥕 Fresh from the farm',
    goods: ['veg', 'fruit', 'wheat'],
  },
  florist: {
    icon: '💐',
    title: 'Florist',
    text: 'Grows flowers and sells them to the people of the city.',
    says: '💐 Flowers for sale',
    goods: ['flowers'],
  },
  baker: {
    icon: '🥖',
    title: 'Baker',
    text: 'Buys wheat, bakes bread and sells it to the city.',
    says: '🥖 Warm bread!',
    goods: ['bread', 'wheat'],
  },
  chef: {
    icon: '🍲',
    title: 'Chef',
    text: 'Buys fish and vegetables, cooks meals and sells them.',
    says: '🍲 Lunch is ready',
    goods: ['meal', 'fish', 'veg'],
  },
  grocer: {
    icon: '🛒',
    title: 'Grocer',
    text: `Buys fish, vegetables and fruit from makers and sells them to the city for ${percent(workRules.grocer - 1)} more.`,
    says: '🛒 Fruit and veg',
    goods: ['fruit', 'veg', 'fish'],
  },
};
