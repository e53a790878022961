import '../../../../page/look/markets/marketplace.css';
import { curTab } from '../../../core/page/tabs.ts';
import { onWho } from '../../../core/player.ts';
import { $, el } from '../../../shared/elements.ts';
import { MK } from './list.ts';
import { isOnPage, openId } from './navigation.ts';
import * as pictures from './pictures.ts';
import * as view from './view.ts';

/** The scroll position of the list, restored when the player returns from an offer. */
let scrollPosition = 0;

export function screen(body: HTMLElement) {
  // The page covers the panel.
  if (isOnPage()) return;
  const host = el('div');
  body.append(host);
  view.drawOffers(host);
}

export function showPage() {
  const page = $('mkpage');
  if (!page) return;
  const top = openId() ? 0 : scrollPosition;
  view.drawOffers(page);
  window.scrollTo({ top, behavior: 'instant' });
}

export function install() {
  pictures.install();
  view.install();
  onWho.after('marketplace', () => {
    MK.at = 0;
    if (curTab === 'market') showPage();
  });
  window.addEventListener('scroll', () => {
    if (isOnPage() && !openId()) scrollPosition = scrollY;
  });
}
