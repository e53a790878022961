import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const pets: Maker = {
  key: 'pet',
  icon: '🐾',
  title: 'Pet',
  line: 'Make a collectible pet in your own colours.',
  sample: 'pet',
  place: 140,
  reopens: ({ data }) => data.cat === 'pet',
  file: part(() => import('./window.ts')),
};
