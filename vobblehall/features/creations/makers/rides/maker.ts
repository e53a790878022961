/*
 * Describes the vehicle maker, recognises the creations that it can reopen, and imports its window
 * through `part`.
 */
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const rides: Maker = {
  key: 'vehicle',
  icon: '🚗',
  title: 'Vehicle',
  line: 'A car, scooter, boat or jet in your own colours.',
  sample: 'vehicle',
  place: 145,
  reopens: ({ data }) => data.cat === 'vehicle',
  file: part(() => import('./window.ts')),
};
