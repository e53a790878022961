import type { ChatChannel, ChatMessage } from '../../../../records/players/chat.ts';
import { MAX_CHAT_LENGTH } from '../../../../records/players/chat.ts';
import { rpc } from '../../../core/backend.ts';
import { versionsOf } from '../../../core/news/news.ts';
import { verified } from '../../../core/player.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { worldNow } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { answersAtEnd, isAtEnd, scrollToEnd } from '../../../panel/scrolling/scroll-into-view.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el, updateLines } from '../../../shared/elements.ts';
import { sendLines } from '../../../shared/send-lines.ts';
import { join } from '../../land/join.ts';
import { mapChannel } from './map-channel.ts';
import { nameEl } from './name.ts';
import { ownSite } from './own-site.ts';
import { sendLine } from './send-line.ts';
import { who } from './who.ts';

const POLL_INTERVAL_MS = 4000;
const MAX_LINES = 120;

/** The open channel. Its messages are kept here, as the panel is often rebuilt. */
export const SX = {
  ch: 'plaza' as ChatChannel,
  /** The id of the latest message. 0 before the first answer. */
  last: 0,
  heard: [] as ChatMessage[],
  online: undefined as number | undefined,
  /** Marks of the channel and of the players online, at the last request. */
  versions: undefined as string | undefined,
  hasFailed: false,
  box: undefined as HTMLElement | undefined,
  iv: undefined as ReturnType<typeof setInterval> | undefined,
  load,
};

/** Switches to a channel, and drops the messages of another one. */
export function openChannel(channel: ChatChannel) {
  if (SX.ch !== channel)
    Object.assign(SX, { ch: channel, last: 0, heard: [], online: undefined, versions: undefined });
}

/** Shows the chat. Its field stays at the lower edge of the panel. */
export function chatPanel(body: HTMLElement, head: HTMLElement) {
  const channels = channelsHere();
  if (!channels.has(SX.ch)) openChannel('plaza');
  const pills = el('div', 'cpills');
  for (const [channel, { label }] of channels) {
    const pill = el('button', channel === SX.ch ? 'on' : null, label);
    pill.type = 'button';
    pill.ariaPressed = String(channel === SX.ch);
    pill.onclick = () => {
      openChannel(channel);
      refreshScreen('soc');
    };
    pills.append(pill);
  }
  head.append(pills, el('small', 'conline'));
  SX.box = el('ol', 'cmsgs cheard');
  body.append(SX.box, composer(channels.get(SX.ch)?.name ?? ''));
  show(SX.box);
  clearInterval(SX.iv);
  SX.iv = setInterval(loadNews, POLL_INTERVAL_MS);
  // Loads all messages again, as some may have been removed after reports.
  void load(true);
}

/** Loads new messages, unless the versions show that there are none. */
export function loadNews() {
  if (document.hidden) return;
  const versions = versionsOf(`talk:${SX.ch}`, 'online');
  if (versions && versions === SX.versions && SX.box?.isConnected) show(SX.box);
  else void load();
}

function channelsHere() {
  const { name = 'Korl Zezo' } = worldNow() ?? {};
  return new Map<ChatChannel, { label: string; name: string }>([
    ['plaza', { label: '🌍 Plaza', name: 'Plaza' }],
    ['trade', { label: '💱 Trading', name: 'Trading' }],
    ['help', { label: '❓ Help', name: 'Help' }],
    [mapChannel(), { label: `📍 ${name.replace(/^The /, '')}`, name }],
  ]);
}

/** Loads new messages, or all of them with `all`. */
async function load(all = false) {
  const { box, ch } = SX;
  if (!box?.isConnected) return clearInterval(SX.iv);
  const lastId = SX.last;
  const p_after = all ? 0 : lastId;
  const versions = versionsOf(`talk:${ch}`, 'online');
  const news = await rpc('empire_chat_list', { p_channel: ch, p_after }).catch(() => null);
  if (SX.box !== box || !box.isConnected || SX.ch !== ch) return;
  SX.hasFailed = !news;
  if (news) {
    SX.versions = versions;
    const latest = Math.max(0, ...news.msgs.map(({ id }) => id));
    // Keeps later messages, as answers may arrive out of order.
    const previous = SX.heard.filter(
      ({ id }) => (!all || id > lastId) && !news.msgs.some((line) => line.id === id),
    );
    const talk = news.msgs.filter(({ kind }) => kind === 'msg');
    SX.heard = [...previous, ...talk].sort((one, other) => one.id - other.id).slice(-MAX_LINES);
    SX.last = Math.max(SX.last, latest);
    SX.online = news.online;
  }
  show(box);
}

/** Updates the list, and scrolls to new messages if the player was at the end. */
function show(box: HTMLElement) {
  const wasAtEnd = !box.querySelector('li') || isAtEnd();
  const existing = new Map([...box.querySelectorAll('li')].map((line) => [line.dataset.id, line]));
  const lines = SX.heard.map((message) => existing.get(String(message.id)) ?? lineOf(message));
  for (const [index, { at }] of SX.heard.entries()) {
    const time = lines[index]?.querySelector('time');
    if (time) time.textContent = ageOf(at);
  }
  const isSame =
    box.hasChildNodes() &&
    lines.length === box.children.length &&
    lines.every((line, at) => line === box.children[at]);
  if (!isSame) updateLines(box, lines.length ? lines : [emptyList()]);
  const count = document.querySelector('.conline');
  if (count) count.textContent = SX.hasFailed ? '🔴 Chat can’t be reached. Trying again…' : onlineLine();
  if (wasAtEnd && !isSame) requestAnimationFrame(scrollToEnd);
}

function emptyList() {
  if (!SX.hasFailed && !SX.last && SX.online === undefined) return el('div', 'cwait');
  const words = SX.hasFailed ? 'The chat can’t be reached right now.' : 'No messages yet. Say hi! 👋';
  const line = el('p', 'cnone', words);
  line.ariaLive = 'off';
  return line;
}

function onlineLine() {
  if (SX.online === undefined) return '';
  return `🟢 ${SX.online} online ${SX.ch.startsWith('m') ? 'on this map' : 'now'}`;
}

function lineOf(message: ChatMessage) {
  const { id, h, s, lv, t, at, mine } = message;
  const line = el('li', mine ? 'mine' : null);
  line.dataset.id = String(id);
  const name = el('button');
  name.type = 'button';
  name.append(nameEl(h, s, lv));
  name.onclick = () => who(h, message);
  const time = el('time', null, ageOf(at));
  time.dateTime = at;
  // Keeps screen readers from announcing each change of the time.
  time.ariaLive = 'off';
  const text = el('p', null, t);
  text.dir = 'auto';
  text.translate = false;
  text.dataset.noicon = '';
  const above = el('div');
  above.append(name, time);
  line.append(above, text);
  return line;
}

function ageOf(at: string) {
  const minutes = Math.floor((cityNow() - Date.parse(at)) / 60_000);
  if (minutes < 1) return 'now';
  if (minutes < 60) return `${minutes}m`;
  return minutes < 1440 ? `${Math.floor(minutes / 60)}h` : `${Math.floor(minutes / 1440)}d`;
}

function composer(channel: string) {
  const form = el('form', 'cfield cwrite');
  const field = el('input');
  Object.assign(field, {
    maxLength: MAX_CHAT_LENGTH,
    autocomplete: 'off',
    enterKeyHint: 'send',
    dir: 'auto',
  });
  answersAtEnd(field);
  form.append(field);
  const rules = el(
    'small',
    'cmanners',
    `Be nice. No spam, no links${ownSite() && ` (${ownSite()} is fine)`}, never share your seed phrase or keys. Tap a name to block or report.`,
  );
  if (!verified()) {
    field.disabled = true;
    field.placeholder = 'Sign in to chat';
    v3Btn(form, 'Sign in to chat', join);
    form.append(rules);
    return form;
  }
  field.placeholder = `Say something in ${channel}…`;
  const button = el('button', 'btn', 'Send');
  // Keeps the focus in the field, so that the keyboard stays open.
  button.onpointerdown = (event) => event.preventDefault();
  const { ch } = SX;
  const send = async (text: string) => {
    await sendLine(ch, 'msg', text);
    await load();
    scrollToEnd();
  };
  sendLines(form, field, send, (error) => refuse(error), `channel ${ch}`);
  form.append(button, rules);
  return form;
}
