import { versionsOf, viewsChanged } from '../../../core/news/news.ts';
import { verified } from '../../../core/player.ts';
import { sprLoad } from '../../../map/pictures/sprites.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { updateShown } from './choice.ts';
import { FOR_PLAYERS } from './invitation.ts';
import { mkDetail } from './item-page.ts';
import { listRead, MK, mkLoad, reloadList } from './list.ts';
import { offerList } from './list-page.ts';
import { MARKETS, type MarketItem } from './markets.ts';
import { leaveItem, mkBack, openId } from './navigation.ts';

const RELOAD_INTERVAL_MS = 30_000;
/** Changes within this time are shown together. */
const MIN_RELOAD_INTERVAL_MS = 10_000;
let isWaiting = false;

/** The visible Marketplace, on the page or in the panel, and how to update it. */
let view: { host: HTMLElement; renew(): void } | undefined;
/** The last open offer, which can still be shown after its sale. */
let opened: MarketItem | undefined;

export function drawOffers(host: HTMLElement) {
  host.replaceChildren();
  host.classList.add('mk');
  view = { host, renew: fill(host) };
  void sprLoad();
  versionsOf(...MARKETS.flatMap(({ follows }) => follows ?? []));
  void mkLoad(!MK.at || !isListFresh());
}

/** Whether the list is new enough to tell if the open offer is still for sale. */
function isListFresh() {
  const id = openId();
  return !id || MK.sure === id || Boolean(find(id));
}

function fill(host: HTMLElement) {
  const redraw = () => drawOffers(host);
  const id = openId();
  const item = id ? find(id) : undefined;
  const isKnown = MK.L && isListFresh() && (MK.at || item || !id);
  if (!isKnown) {
    host.append(el('p', 'cnone', 'Opening the marketplace…'));
    return redraw;
  }
  if (item) {
    opened = item;
    const renew = mkDetail(host, item);
    return () => renew(find(item.id) ?? item);
  }
  const silent = id && MK.silent.find((market) => market.knows(id));
  if (silent) {
    showUnreachable(host, silent.title);
    return redraw;
  }
  // Keeps the address, so that the offer opens after the sign-in.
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

function showUnreachable(host: HTMLElement, market: string) {
  const box = el('section', 'cnone');
  box.append(
    el('h3', null, "This offer can't be shown right now"),
    el('p', null, `Its market can't be reached: ${market}. The offer may well stand.`),
  );
  v3Btn(box, 'Try again', reloadList);
  v3Btn(box, 'See what else is for sale', mkBack, 'ghost');
  host.append(box);
}

function isVisible() {
  return Boolean(view?.host.isConnected && view.host.offsetParent) && !document.hidden;
}

/** Reloads the list after a change on the server. A running request may have been too early for it. */
async function scheduleReload() {
  if (isWaiting) return;
  isWaiting = true;
  await MK.busy?.catch(() => {});
  await new Promise((done) => setTimeout(done, MK.at + MIN_RELOAD_INTERVAL_MS - Date.now()));
  isWaiting = false;
  MK.at = 0;
  if (isVisible()) void mkLoad();
}

export function install() {
  listRead.after('marketplace', () => {
    updateShown();
    if (view?.host.isConnected) view.renew();
  });
  // The player may have put something up for sale, and expects to see it.
  zezoLoad.after('marketplace', (force) => {
    if (!force) return;
    MK.at = 0;
    MK.changes++;
  });
  setInterval(() => isVisible() && mkLoad(), RELOAD_INTERVAL_MS);
  viewsChanged.after('marketplace', (names) => {
    if (isVisible() && MARKETS.some(({ follows = '' }) => names.has(follows))) void scheduleReload();
  });
}
