import { confetti } from '../../core/confetti.ts';
import { toast } from '../../core/message.ts';
import { nameStyle } from '../../map/labels/owner-names.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { cityLoaded } from '../../map/sync/loading.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { ls, lss } from '../../shared/device.ts';
import { $, el } from '../../shared/elements.ts';
import { addToCard } from '../land/card.ts';
import { topBoard } from './leaderboard.ts';
import { nameSuffix } from './name-suffix.ts';
import { WOLF, wolfCalc, wolfOf } from './titles.ts';

const showTitles = whenOpened(() => import('./titles-box.ts'));

const STORAGE_KEY = 'korl-wolf-rank';
const DELAY_MS = 400;
const GOLD = 'rgba(196,140,20,.95)';
const BRONZE = 'rgba(120,90,30,.9)';

/** Gives the three biggest empires titles: in "Top", on the map and on the cards of their plots. */
export function install() {
  cityLoaded.after('the most powerful', () => {
    wolfCalc();
    notifyOfRankChange();
  });
  topBoard.wrap('the most powerful', (inner) => (body) => {
    if (ZEZO.ready) showTitles(body);
    inner(body);
  });
  nameSuffix.wrap('the most powerful', (inner) => (handle) => {
    const holder = wolfOf(handle);
    return `${inner(handle)}${holder ? ` ${holder.icon} ${holder.title}` : ''}`;
  });
  nameStyle.wrap('the most powerful', (inner) => (owner) => {
    const holder = wolfOf(owner.handle);
    return holder
      ? { ...inner(owner), before: `${holder.icon} `, box: holder.rank === 1 ? GOLD : BRONZE }
      : inner(owner);
  });
  addToCard('the most powerful', (card, tile) => {
    const holder = wolfOf(tile.handle);
    if (!holder) return;
    const box = el('p', 'ctitle');
    box.append(el('b', null, `${holder.icon} ${holder.handle} is the ${holder.title}`));
    box.append(el('small', null, holder.line));
    const header = card.querySelector('header');
    if (header) header.after(box);
    else card.append(box);
  });
}

/** The message after a change of the player's rank. 0 means no title. */
export function titleNews(before: number, now: number) {
  const title = WOLF[now - 1];
  if (title && (!before || now < before)) return `${title.icon} You are now the ${title.title}!`;
  return before && !now ? 'Someone took your title. Grow your empire to win it back!' : '';
}

/** Stores the rank by player, as several may share a device. */
function notifyOfRankChange() {
  const me = myKey();
  if (!me || !ZEZO.board.length) return;
  const stored = ls<Record<string, number> | number | null>(STORAGE_KEY, null);
  const ranks = stored && typeof stored === 'object' ? stored : {};
  const before = ranks[me] ?? 0;
  const now = wolfOf(me)?.rank ?? 0;
  if (before === now) return;
  lss(STORAGE_KEY, { ...ranks, [me]: now });
  // While a title is free, no one can have taken the player's.
  const isFree = (ZEZO.wolfTop?.length ?? 0) < WOLF.length;
  const news = now || !isFree ? titleNews(before, now) : '';
  if (news) setTimeout(showWhenIdle, DELAY_MS, news, now > 0);
}

/** Waits until other messages are gone. */
function showWhenIdle(news: string, isGood: boolean) {
  if ($('toast')?.classList.contains('show')) return void setTimeout(showWhenIdle, 1000, news, isGood);
  toast(news);
  if (isGood) confetti();
}
