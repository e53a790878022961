import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { readHouseWork } from '../../../../../records/creations/houses.ts';
import type { HouseDesign } from '../../../../../records/lakes/house-design.ts';
import { openBuilder } from '../../../houses/builder/builder.ts';
import { saveWork } from '../../kit/saving.ts';
import { CRW } from '../../state.ts';
import { pictureOfHouse } from './picture.ts';

/** Opens the house builder without a lot: nothing is locked, and nothing costs anything. */
export function open(draft: CreationRecord | null) {
  let saved: Pick<CreationRecord, 'id' | 'name'> | null = draft;
  const { bp, ...begun } = (draft && readHouseWork(draft.data)) ?? { bp: undefined };
  let stored: HouseDesign = begun;
  return openBuilder({
    title: draft ? `🏗️ Edit "${draft.name}"` : '🏗️ Design a house',
    place: `creation ${draft?.id ?? 'new'}`,
    stored: () => stored,
    level: () => Number.POSITIVE_INFINITY,
    price: () => ({ parts: ['Only houses on a lot are paid for'], result: 'Free to design', isDue: false }),
    saveText: '💾 Save in My creations',
    async save(design) {
      const data = { ...design, ...(bp !== undefined && { bp }) };
      const work = { kind: 'house' as const, data, picture: pictureOfHouse(design) };
      const question = { ask: 'Name of your house:', proposed: 'My dream house' };
      const now = await saveWork(saved, { ...work, ...question }, null);
      if (!now) return false;
      saved = now;
      stored = design;
      CRW.render?.();
      return true;
    },
  });
}
