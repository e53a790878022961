import type { RoomAct } from '../../../../records/hotel.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { el } from '../../../shared/elements.ts';
import { writeTo } from '../../players/messages/thread.ts';
import { block, showWays } from '../../players/social/who.ts';

interface Here {
  act(act: RoomAct): void;
  say(text: string): Promise<void>;
  /** Ends the visit. */
  close(): void;
  /** Takes them out of the room on screen. */
  forget(): void;
}

/** What can be done with somebody in the room. */
export function guestMenu(handle: string, { act, say, close, forget }: Here) {
  const title = el('h3', null, handle);
  title.translate = false;
  const wave = () => {
    act('wave');
    // Who waves again and again has said so already.
    say(`👋 ${handle}`).catch(() => {});
  };
  const showProfile = () => {
    close();
    v5ShowProfile(handle);
  };
  const write = () => {
    close();
    writeTo(handle);
  };
  showWays(handle, title, [
    ['👋 Wave', wave],
    ['💱 Trade', () => trade(handle, say)],
    ['👤 Profile', showProfile],
    ['✉️ Message', write],
    ['🚫 Block', async () => (await block(handle, 'You will no longer see them.')) && forget()],
  ]);
}

/** Asks in front of everybody, and opens the table for the two of them. */
async function trade(handle: string, say: Here['say']) {
  // Whoever asks again has said so already.
  say(`${handle} wanna trade? 💱`).catch(() => {});
  globalThis.__tradeWith?.(handle);
}
