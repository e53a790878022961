/*
 * Describes the animation maker and adds its sheet to the data of a creation. The sheet is
 * optional, as creations of other makers share the same type. Its presence supplies the strip,
 * while the category decides which drafts reopen here.
 */
import type { AnimSheet } from '../../../../../records/creations/animations.ts';
import { crCat } from '../../../../../records/creations/categories.ts';
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';

declare module '../../../../../records/creations/creation.ts' {
  interface CreationData {
    anim?: AnimSheet;
  }
}

export const animation: Maker = {
  key: 'animation',
  icon: '🎞️',
  title: 'Animation',
  line: 'Turn a short video or GIF into a looping animated NFT.',
  sample: 'animation',
  place: 110,
  reopens: (draft) => crCat(draft) === 'anim',
  strip: ({ data }) => data.anim,
  file: part(() => import('./window.ts')),
};
