import { crCat } from '../../../../../records/creations/categories.ts';
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const upload: Maker = {
  key: 'upload',
  icon: '📁',
  title: 'Quick upload',
  line: 'Keep any PNG, JPG, WEBP or GIF as it is.',
  place: 150,
  reopens: (draft) => crCat(draft) === 'photo',
  file: part(() => import('./picking.ts')),
};
