import { MAX_LENGTHS, type Thread } from '../../../../records/players/profiles.ts';
import { DAY } from '../../../../records/time.ts';
import { once, rpc } from '../../../core/backend.ts';
import { versionsOf, viewsChanged } from '../../../core/news/news.ts';
import { onWho } from '../../../core/player.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { backButton, loadingLine, v3Btn } from '../../../panel/kit.ts';
import { openScreen, refreshScreen, showScreen } from '../../../panel/screens.ts';
import { answersAtEnd, isAtEnd, scrollToEnd } from '../../../panel/scrolling/scroll-into-view.ts';
import { ask } from '../../../shared/ask.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el, updateLines } from '../../../shared/elements.ts';
import { fmtOwnShort } from '../../../shared/format.ts';
import { sendByEnter } from '../../../shared/ime-keys.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { sendLines } from '../../../shared/send-lines.ts';
import { blockingChanged } from './blocking.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The other player in the open chat. */
    chatWith?: string;
  }
}

const POLL_INTERVAL_MS = 8000;

/** The last answer, shown at once when the panel is rebuilt. */
let cached: { key: string; thread?: Thread | undefined; failure?: string } = { key: '' };
let timer: ReturnType<typeof setInterval> | undefined;
/** The list on the screen, and the version of the mail when it was loaded. */
let shownList: HTMLElement | undefined;
let loadedVersion: string | undefined;
const newRequest = requestOrder();

export function screen(body: HTMLElement) {
  const { chatWith: other } = ZEZO;
  if (!other) {
    setTimeout(showScreen, 0, 'social');
    return;
  }
  if (cached.key !== other) cached = { key: other };
  const isBlocked = Boolean(cached.thread?.blocked);
  const head = el('header', 'ctalk');
  backButton(head, 'Messages', 'social');
  const name = el('b', 'partner', `💬 ${other}`);
  name.translate = false;
  head.append(name);
  v3Btn(head, 'Profile', () => v5ShowProfile(other), 'ghost');
  const list = el('ol', 'cmsgs');
  body.append(head, list, isBlocked ? unblockBar(other) : composer());
  fill(list);
  shownList = list;
  clearInterval(timer);
  timer = setInterval(readNews, POLL_INTERVAL_MS);
  void read();
}

function readNews() {
  if (!shownList?.isConnected || openScreen() !== 'chat') return clearInterval(timer);
  const version = versionsOf('mail');
  if (!document.hidden && !(version && version === loadedVersion)) void read();
}

export function install() {
  viewsChanged.after('messages with a player', readNews);
  onWho.after('messages with a player', () => {
    cached = { key: '' };
  });
}

/** Reloads the messages, and keeps the last ones after a failure. */
async function read() {
  const { key } = cached;
  const { isLatest, isNewest } = newRequest();
  const version = versionsOf('mail');
  const now = await rpc('empire_thread', { p_handle: key }).then(
    (thread) => ({ thread, failure: '' }),
    (error) => ({ thread: cached.thread, failure: cErr(error) }),
  );
  // An earlier request may still succeed after a later one has failed.
  if (cached.key !== key || !(now.failure ? isLatest() : isNewest())) return;
  const before = cached;
  cached = { key, ...now };
  loadedVersion = now.failure ? undefined : version;
  if (cached.thread?.blocked !== before.thread?.blocked) refreshScreen('chat');
  const isNew = idsOf(cached.thread) !== idsOf(before.thread) || cached.failure !== before.failure;
  if (isNew && shownList?.isConnected) fill(shownList);
}

function idsOf(thread?: Thread) {
  return thread?.msgs.map(({ id }) => id).join();
}

/** In English, as the page translates it into the player's language. */
const time = new Intl.DateTimeFormat('en-GB', { weekday: 'short', hour: '2-digit', minute: '2-digit' });

/** Formats the time with the weekday, or with the date after six days, when the weekday would be misleading. */
function timeOf(at: string) {
  return cityNow() - Date.parse(at) < 6 * DAY ? time.format(new Date(at)) : fmtOwnShort(at);
}

/** Scrolls to a new message if the player was at the end. */
function fill(list: HTMLElement) {
  const { thread, failure } = cached;
  const items = [...list.querySelectorAll('li')];
  const wasAtEnd = !items.length || isAtEnd();
  const lines = (thread?.msgs ?? []).map(({ id, body, at, mine }) => {
    const existing = items.find(({ dataset }) => dataset.id === String(id));
    if (existing) return existing;
    const line = el('li', mine ? 'mine' : null);
    line.dataset.id = String(id);
    const text = el('p', null, body);
    text.dir = 'auto';
    text.translate = false;
    text.dataset.noicon = '';
    line.append(text, el('small', null, timeOf(at)));
    return line;
  });
  const hint = 'Say hi! Be nice: no spam, no scams, never share your seed phrase or keys.';
  const empty = thread ? el('p', 'cnone', hint) : loadingLine();
  updateLines(list, lines.length ? lines : [failure ? el('p', 'cnone', failure) : empty]);
  if (wasAtEnd) requestAnimationFrame(scrollToEnd);
}

function composer() {
  const form = el('form', 'cfield cwrite');
  const field = el('textarea');
  Object.assign(field, { rows: 1, maxLength: MAX_LENGTHS.message, placeholder: 'Write a message…' });
  field.ariaLabel = 'Message';
  field.dir = 'auto';
  // The growing field would cover the latest message.
  field.oninput = () => isAtEnd() && scrollToEnd();
  answersAtEnd(field);
  const button = el('button', 'btn', 'Send');
  // Keeps the focus in the field, so that the keyboard stays open.
  button.onpointerdown = (event) => event.preventDefault();
  sendByEnter(field);
  const { key: p_handle } = cached;
  const send = async (p_body: string) => {
    await once('empire_send_msg', { p_handle, p_body });
    await read();
    scrollToEnd();
  };
  sendLines(form, field, send, (error) => refuse(error), p_handle);
  form.append(field, button);
  v3Btn(form, '🚫 Block', (pressed) => block(p_handle, true, pressed), 'ghost cblock');
  return form;
}

/** Replaces the field if the other player is blocked. */
function unblockBar(other: string) {
  const foot = el('div', 'cwrite');
  foot.append(el('p', null, `You have blocked ${other}.`));
  v3Btn(foot, 'Unblock', (button) => block(other, false, button), 'ghost');
  return foot;
}

async function block(other: string, p_on: boolean, button: HTMLButtonElement) {
  const text = 'They can no longer message or follow you.';
  if (p_on && !(await ask({ title: `Block ${other}?`, text, yes: 'Block' }))) return;
  await zezoAct('empire_block', { p_handle: other, p_on }, p_on ? 'Blocked' : 'Unblocked', button);
  blockingChanged();
}
