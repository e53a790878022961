import { BLUEPRINTS, type Blueprint } from '../../../../../records/creations/houses.ts';
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';
import { houseUses } from '../../on-maps/uses.ts';

export const houses: Maker = {
  key: 'house',
  icon: '🏡',
  title: 'Design a house',
  line: 'Walls, doors, windows, floors, a first floor, furniture and a garden. Free to design.',
  sample: 'house',
  place: 20,
  reopens: ({ kind }) => kind === 'house',
  nameOf: ({ data }) => (data.bp ? `Blueprint · ${BLUEPRINTS[data.bp as Blueprint]}` : 'House'),
  uses: houseUses,
  file: part(() => import('./designing.ts')),
};
