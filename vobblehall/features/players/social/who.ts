import { type ChatMessage, REPORTS_TO_HIDE } from '../../../../records/players/chat.ts';
import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { showDialog } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { blockingChanged } from '../messages/blocking.ts';
import { writeTo } from '../messages/thread.ts';
import { nameEl } from './name.ts';

type PlayerAction = [text: string, go: () => unknown];

/** Features add buttons for a player whose name was tapped. */
export const playerActions = slot((_handle: string): PlayerAction[] => []);

/**
 * Shows what the player can do about another one, such as to message or block them. `message` is where the name was
 * tapped, and can be reported.
 */
export function who(handle: string, message?: ChatMessage) {
  const title = el('h3');
  title.append(nameEl(handle, message?.s, message?.lv));
  const actions: PlayerAction[] = [['👤 Profile', () => v5ShowProfile(handle)], ...playerActions(handle)];
  if (verified() && handle.toLowerCase() !== myKey()) {
    actions.push(['✉️ Message', () => writeTo(handle)], ['🚫 Block', () => block(handle)]);
    if (message) actions.push(['⚑ Report message', () => report(message)]);
  }
  showActions(handle, title, actions);
}

/** Shows a dialog with a button for each way. The first one stands out. */
export function showActions(handle: string, title: HTMLElement, actions: PlayerAction[]) {
  const dialog = el('dialog', 'cwho');
  dialog.ariaLabel = handle;
  const buttons = el('div', 'crow');
  const all: PlayerAction[] = [...actions, ['✕ Close', () => {}]];
  for (const [index, [text, go]] of all.entries()) {
    const press = () => {
      dialog.close();
      return go();
    };
    v3Btn(buttons, text, press, index ? 'ghost' : '');
  }
  dialog.append(title, buttons);
  showDialog(dialog);
}

/** Asks first. Returns whether the other player is blocked now. */
export async function block(handle: string, text = 'You will no longer see their messages.') {
  if (!(await ask({ title: `Block ${handle}?`, text, yes: 'Block' }))) return false;
  try {
    await once('empire_block_set', { p_handle: handle, p_on: true });
    toast(`🚫 ${handle} is blocked`);
    blockingChanged();
    return true;
  } catch (error) {
    refuse(error);
    return false;
  }
}

async function report({ id }: ChatMessage) {
  try {
    await once('empire_chat_report', { p_id: id });
    toast(`Thanks, reported. After ${REPORTS_TO_HIDE.city} reports a message is hidden.`);
  } catch (error) {
    refuse(error);
  }
}
