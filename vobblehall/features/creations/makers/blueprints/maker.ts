/*
 * Describes the blueprint maker, which claims no saved draft for itself and leaves the import of
 * its window to `part`.
 */
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

export const blueprints: Maker = {
  key: 'blueprint',
  icon: '📐',
  title: 'Blueprint',
  line: 'Design an office, shop, garden, villa or café that others can build.',
  sample: 'blueprint',
  place: 90,
  // Saved blueprints are opened as houses.
  reopens: () => false,
  file: part(() => import('./window.ts')),
};
