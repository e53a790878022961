import type { Inbox } from '../../../../records/players/profiles.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { verified } from '../../../core/player.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { loadingLine, showFailure, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { stableOrder } from '../../../panel/stable-order.ts';
import { el } from '../../../shared/elements.ts';
import { ago } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { wornBy } from '../looks/looks.ts';
import { v5StagePlayer } from '../looks/stage.ts';
import { readInbox } from './inbox-news.ts';
import { writeTo } from './thread.ts';

const MAX_AGE_MS = 5000;
let readAt = 0;
let failure = '';

export function screen(body: HTMLElement) {
  v3Head(body, '💬 Messages', 'Chats and follow requests');
  if (!verified()) return showSignInPrompt(body);
  if (Date.now() - readAt > MAX_AGE_MS) void read();
  const { inbox } = ZEZO;
  if (inbox) {
    if (inbox.requests.length) showRequests(body, inbox);
    showChats(body, inbox);
  } else if (failure) showFailure(body, failure, read);
  else body.append(loadingLine());
}

async function read() {
  readAt = Date.now();
  const before = failure;
  failure = await readInbox().then(() => '', cErr);
  if (failure !== before) refreshScreen('social');
}

function showRequests(body: HTMLElement, { requests }: Inbox) {
  const list = el('div', 'cpeople');
  for (const { h } of stableOrder('follow requests', requests, (request) => request.h)) {
    const row = el('div');
    row.append(avaEl(h, null, 'ava cportrait'), el('b', null, h));
    const answer = (p_accept: boolean, message: string) => async (button: HTMLButtonElement) => {
      await zezoAct('empire_follow_answer', { p_handle: h, p_accept }, message, button);
      await read();
      zezoPanel();
    };
    const buttons = el('div', 'crow');
    v3Btn(buttons, 'Accept', answer(true, `🤝 ${h} follows you now`));
    v3Btn(buttons, 'Decline', answer(false, 'Declined'), 'ghost');
    row.append(buttons);
    list.append(row);
  }
  v3Box(body, 'Follow requests').append(list);
}

function showChats(body: HTMLElement, { convs }: Inbox) {
  const box = v3Box(body, 'Chats');
  if (!convs.length) {
    const hint =
      'No messages yet. Tap a character walking in the city to see their profile and send a message.';
    box.append(el('p', null, hint));
    return;
  }
  const list = el('div', 'cpeople');
  for (const { h, preview, unread, at } of convs) {
    const row = el('button');
    row.type = 'button';
    const text = el('span', null, preview);
    text.translate = false;
    text.dataset.noicon = '';
    row.append(figureOf(h), el('b', null, h), text, el('small', null, ago(at)));
    if (unread) {
      row.classList.add('new');
      const badge = el('em', null, unread);
      badge.ariaLabel = `${unread} unread`;
      row.append(badge);
    }
    row.onclick = () => writeTo(h);
    list.append(row);
  }
  box.append(list);
}

/** A picture of a player from head to toe. */
function figureOf(handle: string) {
  const picture = el('canvas', 'cportrait cstanding');
  picture.width = picture.height = 144;
  let isDrawn = false;
  everySecond(picture, () => {
    if (!isDrawn) isDrawn = v5StagePlayer(picture, handle, wornBy(handle) ?? null, 0);
  });
  return picture;
}
