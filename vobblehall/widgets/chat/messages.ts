import { REPORTS_TO_HIDE } from '../../../records/players/chat.ts';
import { ask } from '../../shared/ask.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { ls, lss } from '../../shared/device.ts';
import { $, el, updateText } from '../../shared/elements.ts';
import { facePicture } from '../../shared/face.ts';
import { call } from '../corner/calls.ts';
import { refusalIn, say } from './footer.ts';
import { type Clan, keyOf, member } from './herd.ts';
import { speaker } from './speaker.ts';

export interface Message {
  id: number;
  created_at: string;
  /** Starts with an @ if the player has signed in with X. */
  handle: string;
  avatar: string;
  body: string;
}

interface Row {
  element: HTMLElement;
  head: HTMLElement;
  age: HTMLElement;
  /** What the header shows apart from the age. */
  look: string;
}

const reported = ls<Record<string, 1>>('korl-chat-rep', {});
/** Reused, so that screen readers don't repeat messages, and no selection is lost. */
const rows = new Map<number, Row>();

/** Shows the messages, oldest first. If the player is at the end, stays there. */
export function drawMessages(messages: Message[], toEnd: boolean, reload: () => void) {
  const list = $('hclist');
  if (!list) return;
  const wasAtEnd = list.scrollHeight - list.scrollTop - list.clientHeight <= 60;
  const ids = new Set(messages.map(({ id }) => id));
  for (const [id, { element }] of rows) {
    if (ids.has(id)) continue;
    element.remove();
    rows.delete(id);
  }
  if (!rows.size) list.textContent = messages.length ? '' : 'No messages yet. Say gm to the herd!';
  for (const message of messages.toReversed()) {
    const row = rows.get(message.id) ?? newRow(message);
    if (!row.element.isConnected) list.append(row.element);
    rows.set(message.id, row);
    refresh(row, message, reload);
  }
  if (toEnd || wasAtEnd) list.scrollTop = list.scrollHeight;
}

function newRow({ handle, avatar, body }: Message): Row {
  const element = el('li');
  const head = el('p', 'hchead');
  head.ariaLive = 'off';
  const words = el('p', 'hcbody', body);
  words.dir = 'auto';
  // Emoji in messages aren't replaced by icons.
  words.dataset.noicon = '';
  words.translate = false;
  const face = globalThis.__zezoApi?.face ?? facePicture;
  element.append(face(keyOf(handle), avatar), head, words);
  return { element, head, age: el('time'), look: '' };
}

function refresh(row: Row, message: Message, reload: () => void) {
  const { id, handle, created_at } = message;
  const { level, clan } = member(handle);
  const me = speaker();
  const isOwn = Boolean(me) && keyOf(me ?? '') === keyOf(handle);
  const canReport = Boolean(me) && !isOwn;
  updateText(row.age, ageOf(created_at));
  const look = [level, clan?.clan_id, clan?.tag, isOwn, canReport].join();
  if (row.look === look) return;
  row.look = look;
  row.element.classList.toggle('me', isOwn);
  row.head.replaceChildren(
    ...nameOf(handle, level),
    ...(clan ? [clanLink(clan)] : []),
    ...levelMarks(level),
    row.age,
    ...(canReport ? [reportButton(id, reload)] : []),
  );
}

function nameOf(handle: string, level: number) {
  const classes = level >= 30 ? 'gold' : '';
  if (!handle.startsWith('@')) {
    const name = el('b', classes, handle);
    name.translate = false;
    return [name];
  }
  const link = el('a', classes, handle);
  link.href = SETTINGS.xProfiles + encodeURIComponent(handle.slice(1));
  link.target = '_blank';
  link.rel = 'noopener nofollow';
  return [link, el('span', 'vchk', '✓')];
}

function clanLink({ clan_id, tag }: Clan) {
  const link = el('a', 'hctag', `$${tag}`);
  link.href = `/vobblehall/#clans?clan=${clan_id}`;
  link.title = 'Clan';
  return link;
}

function levelMarks(level: number) {
  if (level < 3) return [];
  const mark = el('span', 'hclv', `Lv ${level}`);
  mark.title = `Zera Rizo level ${level}`;
  if (globalThis.KORLB) mark.innerHTML = globalThis.KORLB.level(level, 18);
  if (level < 25) return [mark];
  return [mark, el('em', null, level < 30 ? 'Wall Street Legend' : 'Avalanche Immortal')];
}

/** Such as "5m", "3h" or "2d". */
export function ageOf(time: string) {
  const minutes = Math.floor((cityNow() - Date.parse(time)) / 60_000);
  if (minutes < 1) return 'now';
  if (minutes < 60) return `${minutes}m`;
  return minutes < 1440 ? `${Math.floor(minutes / 60)}h` : `${Math.floor(minutes / 1440)}d`;
}

function reportButton(id: number, reload: () => void) {
  const button = el('button', 'hcrep');
  const draw = () => {
    button.disabled = Object.hasOwn(reported, id);
    button.textContent = button.disabled ? 'reported' : '⚑ report';
  };
  draw();
  button.title = 'Report this message';
  button.onclick = async () => {
    const sure = await ask({
      title: 'Report this message?',
      text: `${REPORTS_TO_HIDE.herd} reports hide it for everyone.`,
      yes: 'Report',
    });
    if (!sure) return;
    button.disabled = true;
    say('');
    try {
      await call('chat_report', { p_id: id });
      reported[id] = 1;
      lss('korl-chat-rep', reported);
      reload();
    } catch (failure) {
      say(refusalIn(failure));
    }
    draw();
  };
  return button;
}
