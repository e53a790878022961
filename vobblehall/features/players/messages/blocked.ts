import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { blockingChanged } from './blocking.ts';

const BLOCKED = cachedAnswer('settings', () => rpc('empire_blocked'), { withCity: true });

/** Lists the blocked players in the settings. Those without messages aren't listed anywhere else. */
export function showBlocked(body: HTMLElement) {
  const handles = (verified() && BLOCKED.now()) || [];
  if (!handles.length) return;
  const box = v3Box(body, 'Blocked players');
  for (const handle of handles) {
    const row = el('div', 'ckv');
    const name = el('b', null, handle);
    name.translate = false;
    row.append(name);
    const unblock = async (button: HTMLButtonElement) => {
      await zezoAct('empire_block', { p_handle: handle, p_on: false }, 'Unblocked', button);
      blockingChanged();
    };
    v3Btn(row, 'Unblock', unblock, 'ghost');
    box.append(row);
  }
}
