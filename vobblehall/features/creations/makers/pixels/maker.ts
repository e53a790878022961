import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const pixelArtist: Maker = {
  key: 'pixels',
  icon: '✨',
  title: 'AI pixel artist',
  line: 'Describe it and AI draws it as pixel art. Fix it up with the brush, then save or sell it.',
  sample: 'pixels',
  place: 40,
  reopens: ({ kind, data }) => kind === 'art' && !data.draw,
  file: part(() => import('./painter.ts')),
};
