import type { ClashState } from '../../../../records/clans/clash.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { refreshScreen } from '../../../panel/screens.ts';

const FRESH = 15_000;

/** The clash of the player's clan, as far as it is known. */
export const CS = {
  d: null as ClashState | null,
  at: 0,
  busy: null as Promise<ClashState> | null,
};

/** What is known, while it is fresh; else it is read, once for everybody who asks meanwhile. */
export function csLoad(force = false) {
  if (CS.busy) return CS.busy;
  if (!force && CS.d && Date.now() - CS.at < FRESH) return Promise.resolve(CS.d);
  const reading = rpc<ClashState>('clash_state');
  CS.busy = reading;
  // By the time the answer comes, somebody else may play.
  const isOurs = () => CS.busy === reading;
  reading.then(
    (d) => isOurs() && Object.assign(CS, { d, at: Date.now(), busy: null }),
    () => isOurs() && Object.assign(CS, { busy: null }),
  );
  return reading;
}

/** Shows what an action has changed. A reading that was under way may not know of it. */
export async function csAgain() {
  await CS.busy?.catch(() => {});
  await csLoad(true).catch(() => {});
  refreshScreen('clash');
}

/** Has the clan do something, and tells how it went. */
export async function act(button: HTMLButtonElement, action: string, args: object, success: string) {
  button.disabled = true;
  const text = await rpc(action, args).then(() => success, cErr);
  toast(text);
  await csAgain();
  button.disabled = false;
}
