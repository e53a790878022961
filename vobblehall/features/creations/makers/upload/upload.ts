import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const upload: Maker = {
  key: 'upload',
  icon: '📁',
  title: 'Quick upload',
  line: 'Put any PNG, JPG, WEBP or GIF onchain as it is.',
  sample: 'upload',
  place: 150,
  // The photo editor opens these drafts.
  reopens: () => false,
  file: part(() => import('./picking.ts')),
};
