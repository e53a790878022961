import { studioRules } from '../../../../../records/furnishing/nft-studio.ts';
import { toast } from '../../../../core/message.ts';
import { el } from '../../../../shared/elements.ts';
import { encoded, scaled } from '../../../creations/kit/packing.ts';
import { changeDraft } from './draft.ts';

const LARGEST = 8_000_000;
/** The longer side of the small picture, which walls and lists show. */
const SMALL = 192;

/** Lets the player choose a picture of their own. */
export function chooseImage(chosen: () => void) {
  const input = el('input');
  Object.assign(input, { type: 'file', accept: 'image/png,image/jpeg,image/webp,image/gif' });
  input.onchange = async () => {
    const [file] = input.files ?? [];
    if (!file) return;
    if (file.size > LARGEST) return toast('That file is too big (max 8 MB).');
    const picture = await read(file).catch(() => null);
    if (!picture) return toast('That file is not a picture we can read.');
    changeDraft({ img: packed(picture), thumb: encoded(fitted(picture, SMALL), 0.7) });
    chosen();
  };
  input.click();
}

async function read(file: File) {
  const bitmap = await createImageBitmap(file);
  const picture = el('canvas');
  Object.assign(picture, { width: bitmap.width, height: bitmap.height });
  picture.getContext('2d')?.drawImage(bitmap, 0, 0);
  bitmap.close();
  return picture;
}

function fitted(picture: HTMLCanvasElement, longest: number) {
  return scaled(picture, Math.min(1, longest / Math.max(picture.width, picture.height)));
}

/** As good as there is room for. */
function packed(picture: HTMLCanvasElement) {
  let quality = 0.85;
  let { side } = studioRules;
  let address = encoded(fitted(picture, side), quality);
  while (address.length > studioRules.picture && quality > 0.3) {
    quality -= 0.15;
    side *= 0.85;
    address = encoded(fitted(picture, side), quality);
  }
  return address;
}
