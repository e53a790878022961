import type { BoardRow } from '../../../records/city.ts';
import { confetti } from '../../core/confetti.ts';
import { toast } from '../../core/message.ts';
import { nameStyle } from '../../map/labels/owner-names.ts';
import { myKey, v3Mine } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded } from '../../map/sync/loading.ts';
import { titleOf, v3Box } from '../../panel/kit.ts';
import { ls, lss } from '../../shared/device.ts';
import { $, el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { addToCard } from '../land/card.ts';
import { behindName, topBoard } from './leaderboard.ts';
import { podium, type Step } from './podium.ts';

interface Title {
  title: string;
  icon: string;
  line: string;
}

/** Who has one of the three titles. */
export interface TitleHolder extends Title {
  rank: number;
  handle: string;
  value: number;
}

declare module '../../map/state.ts' {
  interface City {
    /** The three biggest empires by their owners' handles in lower case, and their rows in order. */
    wolf?: Map<string, TitleHolder>;
    wolfTop?: BoardRow[];
  }
}

const FIRST: Title = {
  title: 'Wolf of Korl Street',
  icon: '🐺',
  line: 'The most powerful empire in the city',
};
const SECOND: Title = {
  title: 'Hedge Fund King',
  icon: '👑',
  line: 'Number 2: the biggest fund on the Street',
};
const THIRD: Title = {
  title: 'Blue Chip Baron',
  icon: '💎',
  line: 'Number 3: rock-solid, top of the market',
};
/** The titles from the highest to the lowest. */
export const WOLF = [FIRST, SECOND, THIRD];

const SEEN = 'korl-wolf-rank';
const MOMENT = 400;

/** The three biggest empires have titles: in "Top", on the map and on their plots' cards. */
export function install() {
  cityLoaded.after('the most powerful', () => {
    wolfCalc();
    noticeOwn();
  });
  topBoard.wrap('the most powerful', (inner) => (body) => {
    showTitles(body);
    inner(body);
  });
  behindName.wrap('the most powerful', (inner) => (handle) => {
    const holder = wolfOf(handle);
    return `${inner(handle)}${holder ? ` ${holder.icon} ${holder.title}` : ''}`;
  });
  nameStyle.wrap('the most powerful', (inner) => (owner) => {
    const holder = wolfOf(owner.handle);
    return holder ? { ...inner(owner), before: `${holder.icon} ` } : inner(owner);
  });
  addToCard('the most powerful', (card, tile) => {
    const holder = wolfOf(tile.handle);
    if (!holder || (v3Mine(tile) && isNew())) return;
    const box = el('p', 'ctitle');
    box.append(el('b', null, `${holder.icon} ${holder.handle} is the ${holder.title}`));
    box.append(el('small', null, holder.line));
    const header = card.querySelector('header');
    if (header) header.after(box);
    else card.append(box);
  });
}

/** Of equal empires the one that the board names first has the better title. */
export function wolfCalc() {
  const top = ZEZO.board
    .filter((row) => !row.is_bot && row.value > 0)
    .sort((one, other) => other.value - one.value)
    .slice(0, WOLF.length);
  ZEZO.wolfTop = top;
  ZEZO.wolf = new Map(
    top.map(({ handle, value }, index) => [
      handle.toLowerCase(),
      { ...(WOLF[index] ?? FIRST), rank: index + 1, handle, value },
    ]),
  );
  return ZEZO.wolf;
}

export function wolfOf(handle: string) {
  return ZEZO.wolf?.get(handle.toLowerCase());
}

/** What players are told when their title has changed from one rank to another; 0 is none. */
export function titleNews(before: number, now: number) {
  const title = WOLF[now - 1];
  if (title && (!before || now < before)) return `${title.icon} You are now the ${title.title}!`;
  return before && !now ? 'Someone took your title. Grow your empire to win it back!' : '';
}

/** Nothing comes between a newcomer and the first rent. */
function isNew() {
  return !ZEZO.me?.earned;
}

/** Several players may share a device, each with a rank of their own. */
function noticeOwn() {
  const me = myKey();
  if (!me || !ZEZO.board.length || isNew()) return;
  const known = ls<Record<string, number> | number | null>(SEEN, null);
  const ranks = known && typeof known === 'object' ? known : {};
  const before = ranks[me] ?? 0;
  const now = wolfOf(me)?.rank ?? 0;
  if (before === now) return;
  lss(SEEN, { ...ranks, [me]: now });
  const news = titleNews(before, now);
  if (news) setTimeout(tell, MOMENT, news, now > 0);
}

/** What the player has just done is said first. */
function tell(news: string, isGood: boolean) {
  if ($('toast')?.classList.contains('show')) return void setTimeout(tell, 1000, news, isGood);
  toast(news);
  if (isGood) confetti();
}

function showTitles(body: HTMLElement) {
  const holders = [...(ZEZO.wolf?.values() ?? [])];
  const box = v3Box(body);
  titleOf(
    box,
    '🏆 The most powerful players in Korl Zezo',
    'Titles go to the three biggest empires by total value: land, buildings, homes and coins. Grow yours and take a title.',
  );
  const step = ({ icon, title }: Title, place: number): Step => {
    const holder = holders[place];
    const text = holder ? `${pts(holder.value)} ¢` : 'Still free: could be you';
    return { mark: `${icon} ${title}`, handle: holder?.handle, text, under: `#${place + 1}` };
  };
  box.append(podium([step(FIRST, 0), step(SECOND, 1), step(THIRD, 2)]));
  if (ZEZO.me) box.append(el('p', null, wayToTitle(holders, ZEZO.me.value ?? 0)));
}

function wayToTitle(holders: TitleHolder[], value: number) {
  const own = wolfOf(myKey());
  if (own) return `You hold the title ${own.icon} ${own.title}. Keep growing: others are coming for it.`;
  const last = holders[WOLF.length - 1];
  if (!last) return 'A title is still free. Grow your empire to claim it.';
  const missing = pts(Math.max(0, last.value - value) + 1);
  return `You need about ${missing} ¢ more empire value to take the ${last.title} title.`;
}
