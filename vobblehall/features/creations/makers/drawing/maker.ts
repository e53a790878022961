import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const drawArt: Maker = {
  key: 'drawing',
  icon: '🎨',
  title: 'Draw art',
  line: 'Draw with pens, brushes, lines and shapes, or make pixel art. For your walls or to sell as an NFT. Free.',
  sample: 'drawing',
  place: 30,
  reopens: ({ kind, data }) => kind === 'art' && Boolean(data.draw),
  file: part(() => import('./window.ts')),
};
