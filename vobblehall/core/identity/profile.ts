import { el } from '../../shared/elements.ts';
import { markAiPlayer } from '../ai-players.ts';
import { slot } from '../slot.ts';
import { botTag } from './avatar.ts';
import { isBot } from './traders.ts';

/** Opens a player's profile, or only loads it if `_quiet`. */
export const showProfile = slot((_handle: string, _quiet = false) => {});

/** A link to a player's profile. */
export function plink(handle: string) {
  const link = el('a', null, handle);
  link.href = `?u=${encodeURIComponent(handle.replace('@', ''))}#profile`;
  link.onclick = (event) => {
    event.preventDefault();
    showProfile(handle);
  };
  if (isBot(handle)) link.append(botTag());
  else markAiPlayer(handle, (mark) => link.append(' ', mark));
  return link;
}
