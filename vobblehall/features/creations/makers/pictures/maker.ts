import { crCat } from '../../../../../records/creations/categories.ts';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import type { PictureKind } from '../../../../../records/creations/pictures.ts';
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';
import { inTheMemeMarket } from './listing.ts';

function inStudio(
  key: PictureKind,
  of: Pick<Maker, 'icon' | 'title' | 'line' | 'place' | 'uses' | 'draftUses'>,
): Maker {
  return {
    key,
    sample: key,
    ...of,
    reopens: (draft) => crCat(draft) === key,
    file: part(async () => {
      const { bcStudio } = await import('./window.ts');
      return { open: (draft: CreationRecord | null) => bcStudio(key, draft) };
    }),
  };
}

export const memeMaker = inStudio('meme', {
  icon: '😂',
  title: 'Meme maker',
  line: 'Top and bottom text, stickers and backgrounds. Make the next viral meme.',
  place: 60,
  uses: [inTheMemeMarket],
  draftUses: [inTheMemeMarket],
});

export const pictureMakers: Maker[] = [
  inStudio('photo', {
    icon: '🖼️',
    title: 'Photo editor',
    line: 'Upload a picture, crop it, add filters, a frame and stickers. Saved as your NFT.',
    place: 50,
  }),
  memeMaker,
  inStudio('card', {
    icon: '🃏',
    title: 'Trading card',
    line: 'Make a collectible card with a name, stars, rarity and your own picture.',
    place: 70,
  }),
];
