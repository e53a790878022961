/*
 * Draws the exchange screen: heading, tab choice and the body of the chosen tab. `EXCHANGE.show`
 * supplies the data and calls `fill` with it, so the tabs can count on an `Exchange`, while the
 * heading and the choice are there without one. The current tab lives in `XC.tab`, and `show`
 * serves as the handler for the choice.
 */
import '../../../../page/look/agents/zezo-exchange.css';
import { choiceOf, v3Head } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { showAgent } from './agent-tab.ts';
import { showLimits } from './limits-tab.ts';
import { showMarket } from './market-tab.ts';
import { showOwn } from './own-tab.ts';
import { clearOnSignIn, EXCHANGE, type Exchange, show, type Tab, XC } from './state.ts';
import { showTrade } from './trade-tab.ts';

const TABS: (readonly [Tab, string])[] = [
  ['market', 'Market'],
  ['trade', 'Trade'],
  ['mine', 'My orders'],
  ['agent', 'Trading agent'],
  ['limits', 'Limits'],
];

/**
 * Each function gets the whole exchange and takes what it needs from it.
 */
const tabs: Record<Tab, (body: HTMLElement, exchange: Exchange) => void> = {
  market: showMarket,
  trade: showTrade,
  mine: showOwn,
  agent: showAgent,
  limits: showLimits,
};

export function install() {
  clearOnSignIn();
}

export function screen(body: HTMLElement) {
  const about =
    'Trade shares of city companies with other players for $KORL. Let a trading agent do it for you.';
  v3Head(body, '📊 Zezo Exchange', about);
  const choice = choiceOf('Zezo Exchange', TABS, XC.tab, show);
  choice.classList.add('cxtabs');
  body.append(choice);
  const failure = "The Zezo Exchange can't be reached right now.";
  EXCHANGE.show(body, (exchange) => fill(body, exchange), 'Loading the exchange…', failure);
}

function fill(body: HTMLElement, exchange: Exchange) {
  // Without a contract the notice comes on top, and the tab is still drawn below it.
  if (!exchange.m.contract) {
    const soon = 'Trading opens as soon as the exchange contract is live. You can look around already.';
    body.append(el('p', 'cnone', soon));
  }
  tabs[XC.tab](body, exchange);
}
