/** The agents whose work a player follows: an account's are the city's to remember, a guest's the device's. */
import { MOST_FOLLOWED } from '../../../../records/agents/work.ts';
import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { guestFollows, keepGuestFollows } from './guest-follows.ts';
import { OWN, readOwn } from './known.ts';

/** Their keys, the latest first. An account's are known once `readOwn` has been asked. */
export function followed(): string[] {
  return verified() ? (OWN.d?.following ?? []) : guestFollows();
}

function keep(keys: string[]) {
  if (!verified()) keepGuestFollows(keys);
  else if (OWN.d) OWN.d.following = keys;
}

/** Adds the button that follows an agent, or no longer does. It changes at once, and back if the city refuses. */
export function followButton(parent: HTMLElement, { key, name }: { key: string; name: string }) {
  const isFollowed = () => followed().includes(key);
  const toggle = async () => {
    const isOn = !isFollowed();
    // What it says may come before the city has told whom the account follows.
    if (!OWN.d) await readOwn().catch(() => {});
    const before = followed();
    const others = before.filter((other) => other !== key);
    keep(isOn ? [key, ...others].slice(0, MOST_FOLLOWED) : others);
    show();
    try {
      if (verified()) await once('agent_follow', { p_key: key, p_on: isOn });
      toast(isOn ? `You follow ${name}` : `Unfollowed ${name}`);
    } catch (error) {
      keep(before);
      show();
      refuse(error);
    }
  };
  const button = v3Btn(parent, '', toggle, 'ghost');
  const show = () => {
    button.textContent = isFollowed() ? '✓ Following' : '+ Follow';
    button.ariaPressed = String(isFollowed());
  };
  show();
}
