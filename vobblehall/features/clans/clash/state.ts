import type { ClashState } from '../../../../records/clans/clash.ts';
import { noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { once, rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import type { Given, Name } from '../../../core/procedures.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refreshScreen } from '../../../panel/screens.ts';

const FRESH = 15_000;
/** Whoever has just joined a clan would read that they have none. */
const OWN_CLAN = { follows: ['clan_tags'], lasts: FRESH };

/** The clash of the player's clan, as far as it is known. */
export const CS = noAnswer<ClashState>();

export const csLoad = readerOf(CS, () => rpc('clash_state'), FRESH, OWN_CLAN);

/** Shows what an action has changed. A reading that was under way may not know of it. */
export async function readClashAgain() {
  await CS.busy?.catch(() => {});
  await csLoad(true).catch(() => {});
  refreshScreen('clash');
}

/** Has the clan do something, and tells how it went. */
export async function act<N extends Name>(
  button: HTMLButtonElement,
  action: N,
  args: Given<N>,
  success: string,
) {
  button.disabled = true;
  const text = await once(action, args).then(() => success, cErr);
  toast(text);
  await readClashAgain();
  button.disabled = false;
}
