import type { RoomAct } from '../../../../records/hotel.ts';
import { toast } from '../../../core/message.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { el } from '../../../shared/elements.ts';
import { writeTo } from '../../players/messages/thread.ts';
import { block, showActions } from '../../players/social/who.ts';

interface Here {
  act(act: RoomAct): void;
  say(text: string): Promise<void>;
  close(): void;
  /** Removes the guest from the room on screen. */
  forget(): void;
}

export function guestMenu(handle: string, { act, say, close, forget }: Here) {
  const title = el('h3', null, handle);
  title.translate = false;
  const wave = () => {
    act('wave');
    // Refused if the player has just said the same, which doesn't matter.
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
  showActions(handle, title, [
    ['👋 Wave', wave],
    ['💱 Trade', () => trade(handle, say)],
    ['👤 Profile', showProfile],
    ['✉️ Message', write],
    ['🚫 Block', async () => (await block(handle, 'You will no longer see them.')) && forget()],
  ]);
}

/** Asks for a trade in the room's public chat. */
async function trade(handle: string, say: Here['say']) {
  try {
    await say(`${handle} wanna trade? 💱`);
    toast(SENT);
  } catch (error) {
    refuse(error);
  }
}

const SENT =
  '💱 Trade request sent. Agree on a deal, then use the Property market or Offers to close it safely.';
