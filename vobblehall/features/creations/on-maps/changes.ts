import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { ask } from '../../../shared/ask.ts';
import { LK, lkLoad } from '../../worlds/lakes/state.ts';

type Standing = Pick<CreationRecord, 'id' | 'kind' | 'name'>;

/** What a question says before a work goes from where it stands; nothing where its owner has changed nothing there. */
export async function lossOf({ id, kind }: Standing) {
  if (kind !== 'house') return '';
  await lkLoad(true).catch(() => {});
  const isChanged = LK.d?.lots.some(({ changed }) => changed === id);
  return isChanged ? 'It stands at Korl Lakes. What you changed on it there would be gone.' : '';
}

/** Whether it may go, for presses that ask nothing else. */
export async function mayLeave(work: Standing) {
  const text = await lossOf(work);
  const title = `Take “${work.name}” away?`;
  return !text || ask({ title, text, yes: 'Take it away', no: 'Leave it there' });
}
