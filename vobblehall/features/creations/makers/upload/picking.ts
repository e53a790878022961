import { type CreationRecord, NAME } from '../../../../../records/creations/creation.ts';
import { toast } from '../../../../core/message.ts';
import { askText } from '../../../../shared/ask.ts';
import { el } from '../../../../shared/elements.ts';
import { crPack } from '../../kit/packing.ts';
import { saveWork } from '../../kit/saving.ts';
import { CR, CRW } from '../../state.ts';

const LARGEST = 15_000_000;

/** Lets the player choose a picture, which becomes a work as it is. */
export function open(draft: CreationRecord | null) {
  const input = el('input');
  Object.assign(input, { type: 'file', accept: 'image/png,image/jpeg,image/webp,image/gif' });
  input.onchange = () => {
    const [file] = input.files ?? [];
    if (file) void keep(file, draft);
  };
  input.click();
}

async function keep(file: File, draft: CreationRecord | null) {
  if (file.size > LARGEST) return toast('That file is too big (max 15 MB).');
  const picture = await readPicture(file).catch(() => null);
  if (!picture) return toast('That file is not a picture we can read.');
  const packed = crPack(picture);
  if (!packed) return toast('Could not make this picture small enough. Try another one.');
  const name = file.name.replace(/\.[^.]*$/, '').slice(0, NAME.most);
  const about = draft ? draft.about : await askText({ title: 'A short description (optional):', no: 'Skip' });
  const { width: w, height: h } = picture;
  const question = { ask: 'Name of your picture:', proposed: name || 'My picture' };
  const work = { kind: 'nft' as const, data: { w, h }, picture: packed, about, ...question };
  if (!(await saveWork(draft, work, null))) return;
  CR.tab = 'mine';
  CRW.render?.();
}

/** As people see it: photos of phones tell apart how they were held. */
async function readPicture(file: File) {
  const bitmap = await createImageBitmap(file);
  const picture = el('canvas');
  Object.assign(picture, { width: bitmap.width, height: bitmap.height });
  picture.getContext('2d')?.drawImage(bitmap, 0, 0);
  bitmap.close();
  return picture;
}
