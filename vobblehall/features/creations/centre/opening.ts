import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { checkCanvasAccess } from '../../../core/page/canvas-access.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import type { Maker } from '../kit/maker.ts';
import { CRW, withPicture } from '../state.ts';
import { makerOf } from './names.ts';

/**
 * Opens a maker for a new work. Does so at once if its code is loaded, as browsers only open file pickers right after a
 * press.
 */
export function startWork({ file }: Maker) {
  if (!checkCanvasAccess()) return;
  if (file.loaded) return file.loaded.open(null);
  return file.use(({ open }) => open(null));
}

/** Reopens a draft that is loaded completely. */
export function reopen(draft: CreationRecord) {
  if (!checkCanvasAccess()) return;
  return makerOf(draft)?.file.use(({ open }) => open(withPicture(draft)));
}

/** Loads a draft, of which lists only contain a part, and opens its maker. */
export async function continueDraft({ file }: Maker, { id }: Pick<CreationRecord, 'id'>) {
  if (!checkCanvasAccess()) return;
  try {
    const draft = await rpc('empire_cr_work', { p_id: id });
    // The player may have closed the Builder Centre in the meantime.
    await file.use(({ open }) => CRW.close && open(withPicture(draft)));
  } catch (failure) {
    refuse(failure);
  }
}
