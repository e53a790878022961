/*
 * Shows a dialog with tabs whose whole body is redrawn from the shared state CR. It opens with a
 * placeholder, loads the data and only then starts to listen for changes. While it is open, CRW
 * holds its render and close functions, so that other code can redraw or close it. Redraws caused
 * by news wait until the player is not busy, while a change of tab draws at once.
 */
import '../../../../page/look/creations/centre.css';
import { refreshOnChange } from '../../../core/news/news.ts';
import { payHost } from '../../../core/overlays.ts';
import { verified } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { buildWhenReleased } from '../../../panel/press-guard.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { type CentreTab, CR, CRW, crLoad, loadOwnWorks } from '../state.ts';
import { makeTab } from './make-tab.ts';
import { marketTab } from './market-tab.ts';
import { ownWorks } from './own-works.ts';
import { showSteps } from './steps.ts';

/**
 * The order of the keys is the order of the tabs on screen.
 */
const TABS: Record<CentreTab, { title: string; show(body: HTMLElement): void }> = {
  make: { title: 'Make', show: makeTab },
  mine: { title: 'My creations', show: ownWorks },
  market: { title: 'Market', show: marketTab },
};

/** Opens the Builder Centre on a tab, by default the last one. Guests only see the market. */
export async function bcOpen(tab: CentreTab = CR.tab) {
  CR.tab = tab;
  // A render function in CRW means that the dialog is open already. It then only draws the chosen
  // tab, so there is never a second dialog.
  if (CRW.render) return CRW.render();
  const dialog = el('dialog', 'clarge centre');
  dialog.ariaLabel = 'Builder Centre';
  const head = el('header');
  const tabs = el('nav');
  const body = el('section');
  head.append(el('h3', null, '🏗️ Builder Centre'), tabs);
  if (V3P.mkt) {
    const openMarketplace = () => {
      // A modal dialog makes the page behind it inert, so it has to close before the player is
      // sent elsewhere.
      dialog.close();
      cgGo('mkt');
    };
    v3Btn(head, '🛍️ Marketplace', openMarketplace, 'ghost wkway').title = 'Everything for sale in Korl Zezo';
  }
  v3Btn(head, '✕', () => dialog.close(), 'ghost').ariaLabel = 'Close';
  dialog.append(head, body);

  const showTabs = () => {
    const entries = Object.entries(TABS).map(([key, { title }]) => [key as CentreTab, title] as const);
    const choose = (key: CentreTab) => {
      CR.tab = key;
      // Draws with the data at hand, so the tab reacts at once, and then loads newer data.
      render();
      void renew();
    };
    tabs.replaceChildren(choiceOf('Builder Centre', entries, CR.tab, choose));
  };
  let isRead = false;
  // The state as text at the last drawing. It stays undefined until data is read, which differs
  // from any text, so the first load always counts as news.
  let drawn: string | undefined;
  const renew = async () => {
    await crLoad();
    isRead = true;
    buildWhenReleased(body, showNews);
  };
  /** Shows changes by other players, unless the player has scrolled down or uses a control. */
  const showNews = () => {
    // A redraw replaces the controls, which would take the focus and unsaved input from the
    // player.
    const isBusy = body.scrollTop > 0 || body.contains(document.activeElement);
    if (dialog.open && !isBusy && JSON.stringify(CR) !== drawn) render();
  };
  let shownTab = CR.tab;
  const render = () => {
    showTabs();
    body.replaceChildren();
    drawn = isRead ? JSON.stringify(CR) : undefined;
    if (!isRead) body.append(el('p', 'cnone', 'Opening…'));
    else if (verified() || CR.tab === 'market') {
      if (CR.mine?.contract) showSteps(body);
      TABS[CR.tab].show(body);
    } else showSignInPrompt(body, 'What you make is kept for you. Sign in to begin.');
    // Makers switch the tab when they save a work, which is then first in the list.
    if (shownTab !== CR.tab) body.scrollTop = 0;
    shownTab = CR.tab;
  };
  Object.assign(CRW, { render, close: () => dialog.close() });
  dialog.onclose = ({ target }) => {
    // Ignores close events that come from an element inside the dialog.
    if (target !== dialog) return;
    // Without this reset, the next bcOpen would draw into the removed dialog instead of building a
    // new one.
    Object.assign(CRW, { render: null, close: null });
    dialog.remove();
  };
  render();
  payHost().append(dialog);
  dialog.showModal();
  await renew();
  // Own works need only their own reload. A change of deeds loads everything again, except on the
  // Make tab.
  refreshOnChange(dialog, ['own_works'], async () => {
    await loadOwnWorks();
    buildWhenReleased(body, showNews);
  });
  refreshOnChange(body, ['deeds'], () => CR.tab !== 'make' && renew());
}
