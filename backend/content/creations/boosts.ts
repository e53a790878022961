import type { MakersBoost } from '../../../records/creations/boosts.ts';

interface BoostForSale extends MakersBoost {
  korl: number;
  /** Limit per player and week. */
  aWeek: number;
}

export const makersBoosts: BoostForSale[] = [
  {
    code: 'mint_render',
    icon: '🎨',
    name: 'One more render',
    blurb: 'Put one more 3D creation onchain this week.',
    korl: 2_500,
    aWeek: 5,
  },
  {
    code: 'mint_house',
    icon: '🏠',
    name: 'One more house',
    blurb: 'Put one more house design onchain this week.',
    korl: 2_500,
    aWeek: 5,
  },
  {
    code: 'feature',
    icon: '⭐',
    name: 'Spotlight',
    blurb: 'Your creation stands first in the market for a day.',
    korl: 5_000,
    aWeek: 3,
  },
];
