import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { ask } from '../../../shared/ask.ts';
import { LK, lkLoad } from '../../worlds/lakes/state.ts';

type Standing = Pick<CreationRecord, 'id' | 'kind' | 'name'>;

/**
 * Returns a warning for the question before a house is removed from its lot. Empty if its owner hasn't changed it
 * there.
 */
export async function lossWarning({ id, kind }: Standing) {
  if (kind !== 'house') return '';
  await lkLoad(true).catch(() => {});
  const isChanged = LK.d?.lots.some(({ changed }) => changed === id);
  return isChanged ? 'It stands at Korl Lakes. What you changed on it there would be gone.' : '';
}

/** Asks before changes are lost. For actions that have no question of their own. */
export async function confirmRemoval(work: Standing) {
  const text = await lossWarning(work);
  const title = `Take “${work.name}” away?`;
  return !text || ask({ title, text, yes: 'Take it away', no: 'Leave it there' });
}
