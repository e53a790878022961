import type { MeRecord } from '../../../records/city.ts';
import type { Notice } from '../../../records/players/notices.ts';
import { DAY } from '../../../records/time.ts';
import { zezoT } from '../../core/language/language.ts';
import { zezoNotify } from '../../core/notices.ts';
import { slot } from '../../core/slot.ts';
import { myKey } from '../../map/plots/identity.ts';
import { cgGo, returnToCity, v5ShowProfile, v5World } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { bestMove } from '../../panel/best-move.ts';
import { openInCity, showInCity } from '../../panel/in-the-city.ts';
import { openPanel } from '../../panel/phone-panel.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { ls, lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { whenUndisturbed } from '../../shared/uninvited.ts';
import { homePlaces } from '../home-screen/home.ts';
import { showPlot } from '../land/show-plot.ts';

/** Stored by player, as several may share a device. */
const STORAGE_KEY = 'korl-city-notices';
const MAX_STORED = 100;

/** Returns the notices that the player hasn't looked at yet, the latest first. */
export function unseen(): Notice[] {
  return all()[myKey()] ?? [];
}

/** Returns the notices since the last visit. Home also keeps those of the day before, and drops the rest. */
export function newsSince(lastVisit: number) {
  writeNotices(unseen().filter(({ at }) => Date.parse(at) >= lastVisit - DAY));
  return unseen().filter(({ at }) => Date.parse(at) >= lastVisit);
}

export function markSeen(notices: Notice[]) {
  const ids = new Set(notices.map(({ id }) => id));
  writeNotices(unseen().filter(({ id }) => !ids.has(id)));
}

/** Withdraws notices about something that is over. */
export function withdrawNotices(ids: number[]) {
  const left = unseen().filter(({ id }) => !ids.includes(id));
  if (left.length === unseen().length) return;
  writeNotices(left);
  refreshScreen('emp');
}

/** Stores and shows new notices, which the server only sends once. */
export function storeNotices(notices: Notice[]) {
  writeNotices([...notices, ...unseen()].slice(0, MAX_STORED));
  announceNotices(notices);
  refreshScreen('emp');
}

/** Notifies the player, unless the greeting after an absence will show the notices. */
export const announceNotices = slot((notices: Notice[]) => {
  const [latest, ...more] = notices;
  if (!latest) return;
  const action = more.length
    ? { text: 'See them', press: openActivity }
    : { text: 'See it', press: () => goTo(latest) };
  const text = more.length ? `🔔 ${notices.length} things have happened to you` : latest.text;
  whenUndisturbed(() => zezoNotify('nNews', zezoT(text), 0, action));
});

/** Opens what a notice is about, on its own map if it has one. */
export function goTo(notice: Notice) {
  const { screen, world } = notice;
  markSeen([notice]);
  if (world === 0) returnToCity();
  if (!world || world === ZEZO.world) return openInCity(screen);
  void showInCity(() => {
    v5World(world, true);
    cgGo(screen);
    openPanel();
  });
}

export function openActivity() {
  ZEZO.socTab = 'act';
  openInCity('soc');
}

/** Separates the leading emoji from the text. */
export function splitEmoji({ text }: Notice) {
  const [, sign = '🔔', words = text] = /^([^\w@[]+) (.*)$/s.exec(text) ?? [];
  return { sign, words };
}

export function noticeButton(notice: Notice, more = 0) {
  const button = el('button', 'cghot');
  button.type = 'button';
  const { sign, words } = splitEmoji(notice);
  const lines = el('span');
  lines.append(el('b', null, words), el('small', null, more ? `and ${more} more` : 'See it'));
  button.append(el('span', 'qi', sign), lines);
  button.onclick = () => (more ? openActivity() : goTo(notice));
  return button;
}

/** Keeps new notices on Home, unless Home shows the same thing in another way. */
export function install() {
  globalThis.zezoNotify = zezoNotify;
  // Some notices link to a player or a plot instead of a screen.
  cgGo.wrap('notices', (inner) => (target) => {
    const [, kind, id = ''] = /^(profile|plot):(.+)$/.exec(target) ?? [];
    const [x = 0, y = 0] = id.split(',').map(Number);
    if (kind === 'profile') v5ShowProfile(id);
    else if (kind) showPlot({ x, y });
    else inner(target);
  });
  homePlaces.notices = (part, me) => {
    const [latest, ...more] = unseen().filter(({ screen }) => !isOnHome(screen, me));
    if (latest) part.append(noticeButton(latest, more.length));
  };
}

function isOnHome(screen: string, me: MeRecord) {
  if (screen === 'repair' || screen === 'partners') return bestMove(me)?.key === screen;
  const { trade, bid, to_pay } = me;
  const shownOnHome: Record<string, unknown> = {
    trades: trade,
    itemtrades: trade,
    offers: bid ?? to_pay,
    auction: to_pay,
  };
  return Boolean(shownOnHome[screen]);
}

function all() {
  return ls<Record<string, Notice[]>>(STORAGE_KEY, {});
}

function writeNotices(notices: Notice[]) {
  lss(STORAGE_KEY, { ...all(), [myKey()]: notices });
}
