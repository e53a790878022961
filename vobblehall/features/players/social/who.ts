import type { ChatMessage } from '../../../../records/players/chat.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { writeTo } from '../messages/thread.ts';
import { nameEl } from './name.ts';

/** The player hears nothing more from somebody. */
export const blockedSomebody = slot(() => {});

/** Shows the ways to a player whose name was tapped, and away from them; with the message that the name stood at. */
export function who(handle: string, message?: ChatMessage) {
  const dialog = el('dialog', 'cwho');
  dialog.ariaLabel = handle;
  const title = el('h3');
  title.append(nameEl(handle, message?.s, message?.lv));
  const buttons = el('div', 'crow');
  const add = (text: string, act: () => unknown, classes = 'ghost') => {
    const press = () => {
      dialog.close();
      return act();
    };
    v3Btn(buttons, text, press, classes);
  };
  add('👤 Profile', () => v5ShowProfile(handle), '');
  if (verified() && !message?.mine) {
    add('✉️ Message', () => writeTo(handle));
    add('🚫 Block', () => block(handle));
    if (message) add('⚑ Report message', () => report(message));
  }
  add('✕ Close', () => {});
  dialog.append(title, buttons);
  dialog.onclick = ({ target }) => {
    if (target === dialog) dialog.close();
  };
  dialog.onclose = () => dialog.remove();
  document.body.append(dialog);
  dialog.showModal();
}

async function block(handle: string) {
  const text = 'You will no longer see their messages.';
  if (!(await ask({ title: `Block ${handle}?`, text, yes: 'Block' }))) return;
  try {
    await rpc('empire_block_set', { p_handle: handle, p_on: true });
    toast(`🚫 ${handle} is blocked`);
    blockedSomebody();
  } catch (error) {
    toast(cErr(error));
  }
}

async function report({ id }: ChatMessage) {
  try {
    await rpc('empire_chat_report', { p_id: id });
    toast('Thanks, reported. After 3 reports a message is hidden.');
  } catch (error) {
    toast(cErr(error));
  }
}
