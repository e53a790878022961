import { type ClanRow, MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { clLoad } from '../../../core/page/page-calls.ts';
import { sfx } from '../../../core/sounds.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el, say } from '../../../shared/elements.ts';
import { selectPane } from './moves.ts';
import { membersOf } from './reading.ts';
import { CL, clMe, clRender } from './state.ts';

const REQUEST_SENT = 'The leader or an officer will review your request.';

export function hasRoom({ members, is_bot }: ClanRow) {
  return members < MAX_CLAN_MEMBERS && !is_bot;
}

export function joinButton(parent: HTMLElement, clan: ClanRow, text = 'Join') {
  if (!clMe() || CL.myId !== null || !hasRoom(clan)) return;
  // A clan that has opened since the request can be joined directly.
  const isRequested = !clan.open && CL.myReq.includes(clan.id);
  const message = el('p');
  message.role = 'status';
  const title = isRequested ? 'Request sent' : clan.open ? text : 'Request to join';
  const button = v3Btn(parent, title, () => clJoin(clan, button, message));
  button.disabled = isRequested;
  if (isRequested) say(message, REQUEST_SENT, 'up');
  parent.after(message);
}

/** Joins an open clan, or sends a request to a closed one. */
async function clJoin({ id, name, members }: ClanRow, button: HTMLButtonElement, message: HTMLElement) {
  button.disabled = true;
  try {
    if ((await once('clan_join', { p_clan: id })) === 'joined') {
      sfx('cash');
      const [together] = await Promise.all([membersOf(id).catch(() => []), showOwnClan()]);
      const now = together.length;
      const others = now > members + 1 ? ` Neighbours came along: you are ${now} now.` : '';
      return toast(`Welcome to ${name}!${others}`);
    }
    CL.myReq.push(id);
    // The page may have been rebuilt meanwhile.
    if (!button.isConnected) return clRender();
    button.textContent = 'Request sent';
    say(message, REQUEST_SENT, 'up');
  } catch (error) {
    const text = errText(error, 'Could not join.');
    if (!button.isConnected) return toast(text);
    button.disabled = false;
    say(message, text, 'dn');
  }
}

/** Updates the tab and the city after the player has joined or left a clan. */
export async function showOwnClan() {
  void zezoLoad(true);
  selectPane('mine');
  await clLoad();
}
