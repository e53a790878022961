import { curTab, goBackTo, goOn, tab, visit } from '../../../core/page/tabs.ts';
import { mob7 } from '../../../map/showing.ts';
import { callPanel } from '../../../panel/phone-panel.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { leadTo } from '../../../panel/scrolling/in-sight.ts';
import { $, el } from '../../../shared/elements.ts';
import type { MarketItem } from './markets.ts';
import { addressOf } from './sharing.ts';

const LIST = '#market';

/** The offer that is open in the panel; the page has its own in the address. */
let inPanel: string | null = null;

/** The Marketplace has a page of its own, but for players who see nothing but the city: there it is a screen. */
export function mkHas() {
  const isCityAlone =
    document.body.classList.contains('cityfull') || document.documentElement.classList.contains('cityapp');
  return Boolean($('mkpage')) && !isCityAlone;
}

export function isOnPage() {
  return curTab === 'market';
}

/** Opens the page, if there is one here, with an offer where it is named. */
export function mkGo(id?: string) {
  if (!mkHas()) return false;
  visit(id ? addressOf({ id }) : LIST);
  return true;
}

/** The name of the open offer, on the page or in the panel. */
export function openId() {
  return isOnPage() ? idIn(location.hash) : inPanel;
}

function idIn(hash: string) {
  return new URLSearchParams(hash.replace(/^[^?]*/, '')).get('i');
}

/** A link to an offer's page. It can be opened beside this one like any other. */
export function linkTo(item: MarketItem) {
  const link = el('a');
  link.href = addressOf(item);
  link.onclick = (event) => {
    if (event.ctrlKey || event.metaKey || event.shiftKey) return;
    event.preventDefault();
    mkItem(item);
  };
  return link;
}

export function mkItem(item: Pick<MarketItem, 'id'>) {
  if (isOnPage()) goOn(addressOf(item));
  else showInPanel(item.id);
}

/** Shows an offer from anywhere else in the game, by its name. */
export function showOfferOf(id: string) {
  if (mkGo(id)) return;
  inPanel = id;
  showScreen('mkt');
}

/** Back to where the player came from, else to the list. */
export function mkBack() {
  if (isOnPage()) goBackTo(LIST);
  else showInPanel(null);
}

/** Forgets an offer that nobody can see any more. */
export function leaveItem() {
  inPanel = null;
  if (isOnPage()) history.replaceState(history.state, '', location.pathname + location.search + LIST);
}

function showInPanel(id: string | null) {
  inPanel = id;
  refreshScreen('mkt');
  leadTo('.cbody');
}

/** A link has just opened the panel: the phone app, which begins with the whole map, then doesn't send it away. */
let isLinked = false;

export function install() {
  // A link to an offer opens it in the panel where there is no page.
  tab.wrap('Marketplace in the panel', (inner) => (id, scroll) => {
    if (id !== 'market' || mkHas()) return inner(id, scroll);
    inPanel = idIn(location.hash);
    inner('zezo', scroll);
    showScreen('mkt');
    isLinked = true;
  });
  mob7.after('Marketplace in the panel', () => {
    if (isLinked) callPanel();
    isLinked = false;
  });
}
