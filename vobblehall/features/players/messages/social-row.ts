import type { SocialCounts } from '../../../../records/players/profiles.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { writeTo } from './thread.ts';

/** Shows how many players follow this one, and adds the buttons to follow and to message them. */
export function v5SocialRow(
  card: HTMLElement,
  buttons: HTMLElement,
  handle: string,
  counts: SocialCounts,
  isMine: boolean,
) {
  const numbers = el('div', 'ccounts');
  for (const [count, label] of [
    [counts.followers, 'followers'],
    [counts.following, 'following'],
  ] as const) {
    const number = el('div');
    number.append(el('b', null, pts(count)), label);
    numbers.append(number);
  }
  card.append(numbers);
  if (isMine) {
    const unread = ZEZO.inbox?.unread;
    v3Btn(buttons, unread ? `💬 Messages (${unread})` : '💬 Messages', () => showScreen('social'), 'ghost');
  } else if (verified()) {
    v3Btn(buttons, LABELS[counts.me], (button) => follow(handle, counts, button), counts.me && 'ghost');
    v3Btn(buttons, '💬 Message', () => writeTo(handle), 'ghost');
  }
}

const LABELS = { accepted: '✓ Following', pending: '⏳ Requested', '': '➕ Follow' };

async function follow(handle: string, counts: SocialCounts, button: HTMLButtonElement) {
  const isOn = !counts.me;
  const title = counts.me === 'accepted' ? `Unfollow ${handle}?` : 'Cancel your follow request?';
  if (!isOn && !(await ask({ title, yes: 'Yes', no: 'No' }))) return;
  const onSuccess = () => {
    // The panel is rebuilt before the next answer arrives.
    counts.me = isOn ? 'pending' : '';
    return isOn ? `📨 Follow request sent to ${handle}` : 'Done';
  };
  await zezoAct('empire_follow', { p_handle: handle, p_on: isOn }, onSuccess, button);
}
