import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const signs: Maker = {
  key: 'sign',
  icon: '🪧',
  title: 'Sign & logo',
  line: 'A sign or logo for your business. Hang it on your walls.',
  sample: 'sign',
  place: 130,
  reopens: ({ data }) => data.cat === 'sign',
  file: part(() => import('./window.ts')),
};
