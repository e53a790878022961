import { curTab, goBackTo, openWithinTab, tab, visit } from '../../../core/page/tabs.ts';
import { mob7 } from '../../../map/showing.ts';
import { openPanel } from '../../../panel/phone-panel.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { $, el } from '../../../shared/elements.ts';
import type { MarketItem } from './markets.ts';
import { addressOf } from './sharing.ts';

const LIST = '#market';

/** The open offer in the panel. The page has it in its address. */
let inPanel: string | null = null;

/** Whether the Marketplace has a page of its own. Where only the city is shown, it is a screen of the panel. */
export function mkHas() {
  const isCityAlone =
    document.body.classList.contains('cityfull') || document.documentElement.classList.contains('cityapp');
  return Boolean($('mkpage')) && !isCityAlone;
}

export function isOnPage() {
  return curTab === 'market';
}

/** Opens the page, at an offer if its id is given. Returns false if there is no page. */
export function mkGo(id?: string) {
  if (!mkHas()) return false;
  visit(id ? addressOf({ id }) : LIST);
  return true;
}

export function openId() {
  return isOnPage() ? idIn(location.hash) : inPanel;
}

function idIn(hash: string) {
  return new URLSearchParams(hash.replace(/^[^?]*/, '')).get('i');
}

/** Returns a link to an offer, which can also be opened in a new tab. */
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
  if (isOnPage()) openWithinTab(addressOf(item));
  else showInPanel(item.id);
}

export function showOfferOf(id: string) {
  if (mkGo(id)) return;
  inPanel = id;
  showScreen('mkt');
}

/** Goes back to where the player came from, or to the list. */
export function mkBack() {
  if (isOnPage()) goBackTo(LIST);
  else showInPanel(null);
}

/** Closes an offer that no longer exists. */
export function leaveItem() {
  inPanel = null;
  if (isOnPage()) history.replaceState(history.state, '', location.pathname + location.search + LIST);
}

function showInPanel(id: string | null) {
  inPanel = id;
  refreshScreen('mkt');
  followPart('.cbody');
}

/** Set when a link has opened the panel, which the phone app would otherwise hide at its start. */
let isLinked = false;

export function install() {
  // Without a page, links open offers in the panel.
  tab.wrap('Marketplace in the panel', (inner) => (id, scroll) => {
    if (id !== 'market' || mkHas()) return inner(id, scroll);
    inPanel = idIn(location.hash);
    inner('zezo', scroll);
    showScreen('mkt');
    isLinked = true;
  });
  mob7.after('Marketplace in the panel', () => {
    if (isLinked) openPanel();
    isLinked = false;
  });
}
