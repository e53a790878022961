import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const renders: Maker = {
  key: 'uploaded render',
  icon: '📸',
  title: 'Upload a 3D render',
  line: 'Your own renders from Blender, SketchUp or Unreal: houses, rooms, cars.',
  sample: 'render',
  place: 80,
  reopens: ({ data }) => data.cat === 'render',
  file: part(() => import('./window.ts')),
};
