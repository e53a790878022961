/** The herd chat, a single room for the whole page. Everyone can read, and players with an X account can write. */

import { ls, lss } from '../shared/device.ts';
import { $ } from '../shared/elements.ts';
import { requestOrder } from '../shared/request-order.ts';
import { drawFooter } from './chat/footer.ts';
import { isBlocked, loadBlocked, loadMembers } from './chat/herd.ts';
import { drawMessages, type Message } from './chat/messages.ts';
import { read } from './corner/calls.ts';
import { stepAside } from './corner/step-aside.ts';
import { cornerWindow } from './corner/window.ts';

const { frame } = cornerWindow('hc', 'hcbtn', 'hcx', opened);
const narrow = window.matchMedia('(max-width: 600px)');

let messages: Message[] | undefined;
/** The newest message that was visible. */
let lastSeen = Number(ls('korl-chat-seen', 0)) || 0;
let timer: ReturnType<typeof setInterval>;
const newRequest = requestOrder();

async function load(toEnd = false) {
  const { isNewest } = newRequest();
  const feed = 'chat_feed?select=id,created_at,handle,avatar,body&limit=80';
  const answer = await read<Message>(feed).catch(() => undefined);
  const list = $('hclist');
  if (!answer) {
    if (list && frame.open && !messages) list.textContent = "The chat can't be reached right now.";
    return;
  }
  // An outdated response would remove the player's own last message.
  if (!isNewest()) return;
  messages = answer;
  const newest = answer[0]?.id ?? 0;
  if (frame.open) {
    lastSeen = newest;
    lss('korl-chat-seen', lastSeen);
    await globalThis.korlToken?.().catch(() => null);
    await loadBlocked();
    draw(toEnd);
    if (await loadMembers(answer.map(({ handle }) => handle))) draw(toEnd);
  }
  $('hcbtn')?.classList.toggle('new', !frame.open && newest > lastSeen);
}

function draw(toEnd = false) {
  drawFooter(() => load(true));
  if (messages)
    drawMessages(
      messages.filter((message) => !isBlocked(message)),
      toEnd,
      load,
    );
}

function poll() {
  clearInterval(timer);
  timer = setInterval(() => document.hidden || load(), frame.open ? 5000 : 60_000);
}

function opened() {
  drawFooter(() => load(true));
  void loadBlocked().then(() => draw(true));
  poll();
  load(true);
  if (!narrow.matches) setTimeout(() => frame.querySelector('input')?.focus(), 50);
}

frame.addEventListener('close', poll);
// On phones, the chat would cover the clan that the link opens.
frame.addEventListener('click', ({ target }) => {
  if (narrow.matches && target instanceof Element && target.closest('.hctag')) frame.close();
});
document.addEventListener('korl-auth', () => frame.open && loadBlocked(true).then(() => draw()));

stepAside();
poll();
load();
