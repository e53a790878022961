import { MAX_FOLLOWED } from '../../../../records/agents/work.ts';
import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { OWN_AGENTS, readOwn } from './answers.ts';
import { guestFollows, storeGuestFollows } from './guest-follows.ts';

/**
 * Returns the keys of the followed agents, the latest first. The device stores them for guests, and the server for
 * accounts, where they are empty until `readOwn` has run.
 */
export function followed(): string[] {
  return verified() ? (OWN_AGENTS.d?.following ?? []) : guestFollows();
}

function storeFollowed(keys: string[]) {
  if (!verified()) storeGuestFollows(keys);
  else if (OWN_AGENTS.d) OWN_AGENTS.d.following = keys;
}

/** Adds a button that follows or unfollows an agent. It changes at once, and back if the server refuses. */
export function followButton(parent: HTMLElement, { key, name }: { key: string; name: string }) {
  const isFollowed = () => followed().includes(key);
  const toggle = async () => {
    const isOn = !isFollowed();
    // The player pressed what the label said, even if the list is only loaded now.
    if (!OWN_AGENTS.d) await readOwn().catch(() => {});
    const before = followed();
    const others = before.filter((other) => other !== key);
    storeFollowed(isOn ? [key, ...others].slice(0, MAX_FOLLOWED) : others);
    show();
    try {
      if (verified()) await once('agent_follow', { p_key: key, p_on: isOn });
      toast(isOn ? `You follow ${name}` : `Unfollowed ${name}`);
    } catch (error) {
      storeFollowed(before);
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
