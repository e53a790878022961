import type { Notice } from '../../../../records/players/notices.ts';
import type { Gift } from '../../../../records/players/profiles.ts';
import { rpc } from '../../../core/backend.ts';
import { AUTH, onWho, verified } from '../../../core/player.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { coins } from '../../../panel/coins.ts';
import { showFailure, v3Box } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { announceNotices, goTo, markSeen, splitEmoji, unseen } from '../notices.ts';
import { moreActivity } from './more.ts';

const MIN_RELOAD_INTERVAL_MS = 60_000;
/** The limit for entries that aren't new. */
const MAX_SHOWN = 8;
/** The device stores when each player has last looked. */
const STORAGE_KEY = 'korl-city-act';

const SA: { at: number; busy: boolean; gifts?: Gift[] | undefined; notices?: Notice[] | undefined } = {
  at: 0,
  busy: false,
};

/** Counts the gifts and notices since the player last looked. */
export function newsCount() {
  return (SA.gifts ?? []).filter(isNew).length + unseen().length;
}

export async function saLoad() {
  if (!verified() || SA.busy || Date.now() - SA.at < MIN_RELOAD_INTERVAL_MS) return;
  Object.assign(SA, { busy: true, at: Date.now() });
  const player = AUTH?.handle;
  const [gifts, notices] = await Promise.all([
    rpc('empire_gifts_me').catch(() => null),
    rpc('empire_notices').catch(() => null),
  ]);
  SA.busy = false;
  if (AUTH?.handle !== player) return;
  if (gifts) SA.gifts = gifts.got;
  if (notices) SA.notices = notices;
  refreshScreen('soc');
}

/** Shows what has happened, and marks it as seen. */
export function actPanel(body: HTMLElement) {
  const signIn = 'Sign in to see likes, guestbook notes and gifts.';
  if (!verified()) return showSignInPrompt(body, signIn);
  const { notices } = SA;
  if (notices?.length) showNotices(body, notices);
  moreActivity(body, 'above');
  showGifts(body);
  moreActivity(body, 'below');
}

function showGifts(body: HTMLElement) {
  const { gifts, busy } = SA;
  if (!gifts) {
    if (busy) return void body.append(el('div', 'cwait'));
    return showFailure(body, 'Could not load your activity. Try again in a minute.', () => {
      SA.at = 0;
      return saLoad();
    });
  }
  const box = v3Box(body, '🎁 Gifts you got');
  const none = 'No gifts yet. Send one from another player’s profile and they may send one back.';
  if (!gifts.length) box.append(el('p', null, none));
  else {
    const list = el('div', 'cpeople cdone');
    list.append(...gifts.filter((gift, index) => index < MAX_SHOWN || isNew(gift)).map(rowOf));
    box.append(list);
  }
  if (newsCount()) lss(STORAGE_KEY, { ...seenTimes(), [AUTH?.handle ?? '']: cityNow() });
}

export function install() {
  onWho.after('activity', () => Object.assign(SA, { at: 0, gifts: undefined, notices: undefined }));
  announceNotices.after('activity', () => {
    SA.at = 0;
  });
}

function showNotices(body: HTMLElement, notices: Notice[]) {
  const news = new Set(unseen().map(({ id }) => id));
  const box = v3Box(body, '🔔 What happened');
  const list = el('div', 'cpeople cdone');
  box.append(list);
  for (const notice of notices.filter(({ id }, index) => index < MAX_SHOWN || news.has(id))) {
    const row = el('button');
    row.type = 'button';
    const { sign, words } = splitEmoji(notice);
    const line = el('b', null, words);
    if (news.has(notice.id)) line.append(newDot());
    row.append(el('i', null, sign), line, el('small', null, fmtDate(notice.at)));
    row.onclick = () => goTo(notice);
    list.append(row);
  }
  markSeen(notices);
}

function newDot() {
  const dot = el('i', 'cnew');
  dot.title = 'New';
  return dot;
}

function rowOf(gift: Gift) {
  const row = el('button');
  row.type = 'button';
  const name = el('b', null, gift.from);
  name.translate = false;
  if (isNew(gift)) name.append(newDot());
  const text = el('span', null, gift.note ?? '');
  text.translate = false;
  text.dataset.noicon = '';
  row.append(name, el('small', null, fmtDate(gift.at)), text, el('em', null, `+${coins(gift.coins)}`));
  row.onclick = () => v5ShowProfile(gift.from);
  return row;
}

function isNew({ at }: { at: string }) {
  return Date.parse(at) > (seenTimes()[AUTH?.handle ?? ''] ?? 0);
}

function seenTimes() {
  const stored = ls<Record<string, number> | null>(STORAGE_KEY, null);
  return stored && typeof stored === 'object' ? stored : {};
}
