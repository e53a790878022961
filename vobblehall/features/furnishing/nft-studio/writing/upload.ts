import { studioRules } from '../../../../../records/furnishing/nft-studio.ts';
import { toast } from '../../../../core/message.ts';
import { choosePicture } from '../../../creations/kit/chosen-file.ts';
import { crPack } from '../../../creations/kit/packing.ts';
import { changeDraft } from './draft.ts';

/** The longer side of the small picture for walls and lists, in pixels. */
const THUMBNAIL_SIDE = 192;

export function chooseImage(chosen: () => void) {
  const limits = { types: ['png', 'jpeg', 'webp', 'gif'], most: 8, longest: studioRules.side };
  choosePicture(limits, ({ canvas }) => {
    const [img, thumb] = [crPack(canvas, studioRules.side), crPack(canvas, THUMBNAIL_SIDE)];
    if (!img || !thumb) return toast('Could not make this picture small enough. Try another one.');
    changeDraft({ img, thumb });
    chosen();
  });
}
