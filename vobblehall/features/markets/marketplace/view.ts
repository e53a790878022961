import { marksOf, newsCame } from '../../../core/news/news.ts';
import { verified } from '../../../core/player.ts';
import { sprLoad } from '../../../map/pictures/sprites.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { renewShown } from './choice.ts';
import { FOR_PLAYERS } from './invitation.ts';
import { mkDetail } from './item-page.ts';
import { again, listRead, MK, mkLoad } from './list.ts';
import { offerList } from './list-page.ts';
import { MARKETS, type MarketItem } from './markets.ts';
import { leaveItem, mkBack, openId } from './way-there.ts';

const EVERY = 30_000;
/** In a busy city, all that is sold within this time is shown at once. */
const OFTEN_ENOUGH = 10_000;
let isWaiting = false;

/** What is on screen now, on the page or in the panel, and how it shows what has changed. */
let view: { host: HTMLElement; renew(): void } | undefined;
/** The offer that was open last: it is found again in the list, and still known once it is sold. */
let opened: MarketItem | undefined;

/** Shows the list, or the offer that is open. */
export function drawOffers(host: HTMLElement) {
  host.replaceChildren();
  host.classList.add('mk');
  view = { host, renew: fill(host) };
  void sprLoad();
  marksOf(...MARKETS.flatMap(({ follows }) => follows ?? []));
  void mkLoad(!MK.at || !isSure());
}

/** The open offer stands in the list, or did not when it was looked for: the list may be older than the offer. */
function isSure() {
  const id = openId();
  return !id || MK.sure === id || Boolean(find(id));
}

function fill(host: HTMLElement) {
  const startAnew = () => drawOffers(host);
  const id = openId();
  const item = id ? find(id) : undefined;
  const isKnown = MK.L && isSure() && (MK.at || item || !id);
  if (!isKnown) {
    host.append(el('p', 'cnone', 'Opening the marketplace…'));
    return startAnew;
  }
  if (item) {
    opened = item;
    const renew = mkDetail(host, item);
    return () => renew(find(item.id) ?? item);
  }
  const silent = id && MK.silent.find((market) => market.knows(id));
  if (silent) {
    sayUnreachable(host, silent.title);
    return startAnew;
  }
  // The address stays: the offer opens once they have signed in.
  if (id && !verified() && MARKETS.some((market) => market.isForPlayers && market.knows(id)))
    return offerList(host, FOR_PLAYERS);
  if (id) leaveItem();
  return offerList(host, id ? 'That one is no longer for sale. Here is what is on the market now.' : '');
}

function find(id: string) {
  const item = MK.L?.find((each) => each.id === id);
  if (item || opened?.id !== id) return item;
  return Object.assign(opened, { isGone: true });
}

function sayUnreachable(host: HTMLElement, market: string) {
  const box = el('section', 'cnone');
  box.append(
    el('h3', null, "This offer can't be shown right now"),
    el('p', null, `Its market can't be reached: ${market}. The offer may well stand.`),
  );
  v3Btn(box, 'Try again', again);
  v3Btn(box, 'See what else is for sale', mkBack, 'ghost');
  host.append(box);
}

function isSeen() {
  return Boolean(view?.host.isConnected && view.host.offsetParent) && !document.hidden;
}

/** Somebody has sold something, or put it up for sale. A reading under way may have been too early for it. */
async function readSoon() {
  if (isWaiting) return;
  isWaiting = true;
  await MK.busy?.catch(() => {});
  await new Promise((done) => setTimeout(done, MK.at + OFTEN_ENOUGH - Date.now()));
  isWaiting = false;
  MK.at = 0;
  if (isSeen()) void mkLoad();
}

export function install() {
  listRead.after('marketplace', () => {
    renewShown();
    if (view?.host.isConnected) view.renew();
  });
  // The player has done something, such as putting a work up for sale, and looks for it here.
  zezoLoad.after('marketplace', (force) => {
    if (!force) return;
    MK.at = 0;
    MK.changes++;
  });
  setInterval(() => isSeen() && mkLoad(), EVERY);
  newsCame.after('marketplace', (names) => {
    if (isSeen() && MARKETS.some(({ follows = '' }) => names.has(follows))) void readSoon();
  });
}
