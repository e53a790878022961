import type { RoomAct } from '../../../../records/hotel.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { callPanel } from '../../../panel/phone-panel.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { writeTo } from '../../players/messages/thread.ts';
import { blockedSomebody } from '../../players/social/who.ts';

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
  const dialog = el('dialog', 'cwho');
  dialog.ariaLabel = handle;
  const title = el('h3', null, handle);
  title.translate = false;
  const buttons = el('div', 'crow');
  const add = (text: string, press: () => unknown, classes = 'ghost') =>
    v3Btn(
      buttons,
      text,
      () => {
        dialog.close();
        return press();
      },
      classes,
    );
  add(
    '👋 Wave',
    () => {
      act('wave');
      // Who waves again and again has said so already.
      say(`👋 ${handle}`).catch(() => {});
    },
    '',
  );
  add('💱 Trade', () => trade(handle, say));
  add('👤 Profile', () => {
    close();
    v5ShowProfile(handle);
    callPanel();
  });
  add('✉️ Message', () => {
    close();
    writeTo(handle);
  });
  add('🚫 Block', () => block(handle, forget));
  add('✕ Close', () => {});
  dialog.append(title, buttons);
  dialog.onclick = ({ target }) => {
    if (target === dialog) dialog.close();
  };
  dialog.onclose = () => dialog.remove();
  document.body.append(dialog);
  dialog.showModal();
}

/** Asks in front of everybody, and opens the table for the two of them. */
async function trade(handle: string, say: Here['say']) {
  say(`${handle} wanna trade? 💱`).catch((error) => toast(cErr(error)));
  globalThis.__tradeWith?.(handle);
}

async function block(handle: string, forget: () => void) {
  const text = 'You will no longer see them.';
  if (!(await ask({ title: `Block ${handle}?`, text, yes: 'Block' }))) return;
  try {
    await rpc('empire_block_set', { p_handle: handle, p_on: true });
    forget();
    toast(`🚫 ${handle} is blocked`);
    blockedSomebody();
  } catch (error) {
    toast(cErr(error));
  }
}
