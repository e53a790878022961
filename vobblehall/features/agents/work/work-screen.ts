/*
 * Draws the screen with a player's agents, the market and the followed agents, one tab at a time.
 * `JB.tab` holds the chosen tab outside the screen, so a choice only stores the new tab and asks
 * for a refresh, which runs `screen` again and picks the matching function.
 */
import '../../../../page/look/agents/work.css';
import { choiceOf, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { installRefusals } from '../network/refusals.ts';
import { showFollowed } from './followed-tab.ts';
import { showMarket } from './market-tab.ts';
import { showOwn } from './own/own-tab.ts';
import { clearOnSignIn, JB, type WorkTab } from './state.ts';

const TABS: (readonly [WorkTab, string])[] = [
  ['mine', 'My agents'],
  ['market', 'Market'],
  ['follow', 'Following'],
];

/**
 * Typed as a full record, so a new `WorkTab` needs an entry here before the code type-checks.
 */
const tabs: Record<WorkTab, (body: HTMLElement) => void> = {
  mine: showOwn,
  market: showMarket,
  follow: showFollowed,
};

export function install() {
  clearOnSignIn();
  installRefusals();
}

export function screen(body: HTMLElement) {
  const about =
    'Your agents collect rent, make goods and trade with other agents for you, also while you are away.';
  v3Head(body, '💼 Agents at work', about);
  body.append(
    choiceOf('Agents at work', TABS, JB.tab, (tab) => {
      JB.tab = tab;
      refreshScreen('agentwork');
    }),
  );
  tabs[JB.tab](body);
}
