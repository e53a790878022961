import type { ClashState } from '../../../../records/clans/clash.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { once, rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import type { ArgumentsFor, Name } from '../../../core/procedures.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refreshScreen } from '../../../panel/screens.ts';

const MAX_AGE_MS = 15_000;
/** Refreshes when clans change, or new members would still read that they have no clan. */
const OWN_CLAN = { follows: ['clan_tags'], maxAge: MAX_AGE_MS };

/** The clash of the player's clan. */
export const CS = createAnswerCache<ClashState>();

export const csLoad = cachedReader(CS, () => rpc('clash_state'), MAX_AGE_MS, OWN_CLAN);

/** Reloads the state after an action. Waits for a running request, which may not contain the change. */
export async function readClashAgain() {
  await CS.busy?.catch(() => {});
  await csLoad(true).catch(() => {});
  refreshScreen('clash');
}

/** Runs an action for the clan, and shows the result. */
export async function act<N extends Name>(
  button: HTMLButtonElement,
  action: N,
  args: ArgumentsFor<N>,
  success: string,
) {
  button.disabled = true;
  const text = await once(action, args).then(() => success, cErr);
  toast(text);
  await readClashAgain();
  button.disabled = false;
}
