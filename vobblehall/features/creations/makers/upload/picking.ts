import { NAME } from '../../../../../records/creations/creation.ts';
import { truncate } from '../../../../../records/text.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { toast } from '../../../../core/message.ts';
import { askText } from '../../../../shared/ask.ts';
import { type ChosenPicture, choosePicture } from '../../kit/chosen-file.ts';
import { crPack } from '../../kit/packing.ts';
import { saveWork } from '../../kit/saving.ts';

/** Lets the player choose a picture, which becomes a work as it is. */
export function open() {
  choosePicture({ types: ['png', 'jpeg', 'webp', 'gif'], most: 15, longest: 1024 }, uploadPicture);
}

async function uploadPicture({ canvas, width: w, height: h }: ChosenPicture, file: File) {
  const packed = crPack(canvas);
  if (!packed) return toast('Could not make this picture small enough. Try another one.');
  const name = truncate(file.name.replace(/\.[^.]*$/, ''), NAME.most);
  const about = await askText({ title: 'A short description (optional):', no: 'Skip' });
  const question = { ask: 'Name of your NFT:', proposed: name || zezoT('My NFT') };
  const work = { kind: 'nft' as const, data: { w, h }, picture: packed, about, ...question };
  await saveWork(null, work, null);
}
