import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { picturesAllowed } from '../../../core/page/hidden-pictures.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import type { Maker } from '../kit/maker.ts';
import { CRW, withPicture } from '../state.ts';
import { makerOf } from './names.ts';

/** Opens a maker for a new work. Where its file is here, it still belongs to the press. */
export function begin({ file }: Maker) {
  if (!picturesAllowed()) return;
  if (file.here) return file.here.open(null);
  return file.use(({ open }) => open(null));
}

/** Opens a draft anew, of which all is known. */
export function reopen(draft: CreationRecord) {
  if (!picturesAllowed()) return;
  return makerOf(draft)?.file.use(({ open }) => open(withPicture(draft)));
}

/** Opens it for a draft, of which lists tell only a part. */
export async function goOn({ file }: Maker, { id }: Pick<CreationRecord, 'id'>) {
  if (!picturesAllowed()) return;
  try {
    const draft = await rpc('empire_cr_work', { p_id: id });
    // Whoever has closed the Builder Centre meanwhile has gone on.
    await file.use(({ open }) => CRW.close && open(withPicture(draft)));
  } catch (failure) {
    refuse(failure);
  }
}
