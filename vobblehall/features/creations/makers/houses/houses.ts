/*
 * Describes the house maker to the Builder Centre: which creations it reopens, what they are
 * called and which unsaved designs can be resumed. The builder is reached through dynamic imports,
 * so listing this maker doesn't load it.
 */
import { BLUEPRINTS, type Blueprint } from '../../../../../records/creations/houses.ts';
import { part, whenCalled } from '../../../../core/parts.ts';
import { draftsAt } from '../../../houses/builder/drafts.ts';
import type { Maker } from '../../kit/maker.ts';
import { makeLatest } from '../../kit/unsaved.ts';
import { houseUses } from '../../on-maps/uses.ts';

const design = whenCalled(() => import('./designing.ts'), 'design');
/** The kinds of blueprints. Undefined stands for a house. */
const PLANS = [undefined, ...(Object.keys(BLUEPRINTS) as Blueprint[])];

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
  // These places must match those that the builder is given for work without a record, or unsaved
  // designs wouldn't be found.
  left: () =>
    PLANS.flatMap((plan) =>
      draftsAt(`creation ${plan ?? 'new'}`).map((left) => ({
        ...{ key: left.key, at: left.at },
        title: plan ? `Blueprint · ${BLUEPRINTS[plan]}` : 'Design a house',
        resume() {
          // The builder is told only the plan, not which design was chosen, so that one is made
          // the latest first.
          makeLatest(left);
          return design(null, plan);
        },
      })),
    ),
  file: part(() => import('./designing.ts')),
};
