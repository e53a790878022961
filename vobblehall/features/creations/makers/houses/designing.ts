/*
 * Connects the house builder with the player's creations, for houses and for blueprints. Two
 * variables carry the state: the record last saved or loaded, and the design that belongs to it.
 * Loading a newer version and saving replace both together, and the builder gets them through
 * functions and a getter, so it can read the current values at any time.
 */
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { type Blueprint, readHouseWork } from '../../../../../records/creations/houses.ts';
import { costOfHouse, type HouseDesign } from '../../../../../records/houses/house-design.ts';
import { rpc } from '../../../../core/backend.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { coins } from '../../../../panel/coins.ts';
import { rid } from '../../../../shared/device.ts';
import { openBuilder } from '../../../houses/builder/builder.ts';
import { type Draft, saveWork } from '../../kit/saving.ts';
import { CRW } from '../../state.ts';
import { pictureOfHouse } from './picture.ts';

export function open(draft: CreationRecord | null) {
  return design(draft);
}

/** Opens the house builder without a lot. All pieces are unlocked and free. `plan` is the kind of a new blueprint. */
export function design(draft: CreationRecord | null, plan?: Blueprint) {
  let saved: Draft | null = draft;
  // One id for the whole time the builder is open, sent along with each save.
  const sitting = rid();
  // Takes the kind of blueprint out of the house data; saving puts it back. Without a readable
  // draft, the design starts empty and the kind comes from `plan`.
  const { bp, ...begun } = (draft && readHouseWork(draft.data)) ?? { bp: plan };
  let stored: HouseDesign = begun;
  return openBuilder({
    title: draft ? `🏗️ Edit "${draft.name}"` : plan ? '📐 New blueprint' : '🏗️ Design a house',
    // Worked out at each reading: "creation new" turns into "creation" with the record's id after
    // the first save.
    get place() {
      return `creation ${saved?.id ?? plan ?? 'new'}`;
    },
    stored: () => stored,
    async loadNewest() {
      const work = saved && (await rpc('empire_cr_work', { p_id: saved.id }));
      // False if there is no record, the version is the known one or the data can't be read. The
      // stored design then stays.
      const newest = work && work.version !== saved?.version && readHouseWork(work.data);
      if (!newest) return;
      saved = work;
      const { bp: _, ...house } = newest;
      stored = house;
    },
    level: () => Number.POSITIVE_INFINITY,
    price: (design) => ({
      parts: [`Worth ${coins(costOfHouse(design))} to build`],
      result: 'Free to design',
      isDue: false,
    }),
    saveText: '💾 Save in My creations',
    // Lists unsaved designs in the Builder Centre.
    closed: () => CRW.render?.(),
    async save(design) {
      // A plain house gets no `bp` key at all, rather than an undefined one.
      const data = { ...design, ...(bp !== undefined && { bp }) };
      const work = { kind: 'house' as const, data, picture: pictureOfHouse(design), sitting };
      const question = bp
        ? { ask: 'Name of your blueprint:', proposed: zezoT('My blueprint') }
        : { ask: 'Name of your house:', proposed: zezoT('My dream house') };
      // Players who leave right now aren't asked to save.
      const onSaved = (now: Draft) => {
        saved = now;
        stored = design;
      };
      return Boolean(await saveWork(saved, { ...work, ...question }, null, onSaved));
    },
  });
}
