/*
 * Runs the Create desk's page: it opens the pane named in the address, hides the others and loads
 * what the open one shows. Changing panes, refreshing and the repeated update all go through
 * cxLoad, which is given the loader for CX.pane here.
 */
import '../../../../page/look/trading/create.css';
import { ERR } from '../../../core/errors.ts';
import { curTab, runWhileOpen } from '../../../core/page/tabs.ts';
import { onWho } from '../../../core/player.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { $ } from '../../../shared/elements.ts';
import { deskPricesLoaded, readDeskPrices } from '../prices.ts';
import { cxShow } from '../tab-calls.ts';
import { anaLoad } from './analysts.ts';
import { isFillingIn, watchTyping } from './filling-in.ts';
import { forgetOwnFund } from './forms/fund-form.ts';
import { anaPx } from './forms/note-form.ts';
import { fundLoad } from './funds.ts';
import { build, panes } from './layout.ts';
import { cxMarket } from './market.ts';
import { qLoad } from './questions.ts';
import { CX, cxLoad, type Pane } from './state.ts';

/**
 * Its keys are also the pane names that showPage accepts.
 */
const loads: Record<Pane, () => unknown> = {
  etf: cxMarket,
  ipo: cxMarket,
  fund: fundLoad,
  ana: anaLoad,
  q: qLoad,
};

export function install() {
  Object.assign(ERR, {
    venture_gone: 'This is no longer traded.',
    target_near: 'Aim further: that is no more than the price moves in an ordinary time like this.',
  });
  // The pane is looked up at each load, so this follows the player's choice.
  cxLoad.fill('panes', async () => void (await loads[CX.pane]()));
  cxShow.after('Create desk', () => curTab === 'create' && !CX.isSending && cxLoad());
  // Shares and fund belong to the player before, and mustn't be shown to the next one.
  onWho.after('Create desk', () => {
    CX.bags = [];
    forgetOwnFund();
  });
  deskPricesLoaded.after('Create desk', () => curTab === 'create' && anaPx());
  watchTyping();
  // The first true value ends the chain, so nothing is reloaded while something is being sent or
  // filled in.
  runWhileOpen('create', 60, () => CX.isSending || isFillingIn($('create')) || cxLoad());
}

export async function showPage() {
  const pane = new URLSearchParams(location.hash.split('?')[1]).get('pane');
  // With `in`, inherited names like `toString` would pass as panes.
  if (pane && Object.hasOwn(loads, pane)) CX.pane = pane as Pane;
  if (!$('cxtabs')) {
    build();
    readDeskPrices();
  }
  const tabs = choiceOf('What to create', panes, CX.pane, cxTab);
  tabs.id = 'cxtabs';
  $('cxtabs')?.replaceWith(tabs);
  await cxTab(CX.pane);
}

function cxTab(pane: Pane) {
  CX.pane = pane;
  for (const each of document.querySelectorAll<HTMLElement>('.cxpane')) each.hidden = each.dataset.p !== pane;
  return cxLoad();
}
