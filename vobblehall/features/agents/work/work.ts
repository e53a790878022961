/*
 * Makes the agents' work screen known to the rest of the game without loading it: the screen's
 * module is imported only through the `whenOpened` callback. Installing also adds the menu entry
 * and the texts for refused actions.
 */
import { MAX_FOLLOWED, TRADER_LIMITS } from '../../../../records/agents/work.ts';
import { stockRules } from '../../../../records/money/stock-exchange.ts';
import { refusalsOf } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { install as installKnown } from './answers.ts';
import { JB } from './state.ts';

export function install() {
  // Only stores the tab. Whoever calls it has to open or refresh the screen for the change to
  // show.
  globalThis.__awTab = (tab) => {
    JB.tab = tab;
  };
  installKnown();
  V3P.agentwork = whenOpened(() => import('./work-screen.ts'));
  CG_IT.agentwork = {
    icon: '💼',
    title: 'Agents at work',
    mark: 'NEW',
    subtitle: 'Rent collector, fisher, farmer, baker, chef: they work while you are away',
    words: 'agent job collect rent stocks trader market goods robot',
  };
  // `REFUSALS` is declared further down, which works because `install` is called after the module
  // has been evaluated.
  refusalsOf.agent_ = REFUSALS;
}

/**
 * Texts by refusal code. Numbers come from the shared records, so a changed limit there changes
 * the sentence here too.
 */
const REFUSALS = {
  one_trader: 'One Zezo trader per player.',
  trader_open: 'Your trader still holds stocks. Tap Sell all first.',
  bad_symbols: `Pick 1 to ${TRADER_LIMITS.symbols} stocks.`,
  bad_symbol: 'That stock is not on the trading floor.',
  bad_limits: `Check the limits: at least ${TRADER_LIMITS.per_trade} ¢ per trade, the maximum at least one trade.`,
  bad_job: 'Pick a job for your agent.',
  one_collector: 'One rent collector per player is enough: it already collects all your rent.',
  not_your_agent: 'This is not your agent.',
  not_your_plot: 'Pick one of your own plots for the stall.',
  bad_amount: 'Enter an amount of coins.',
  no_price: 'No price for this stock right now. Try again later.',
  hold_15: `A fresh buy must be held ${stockRules.holdMinutes} minutes before selling.`,
  no_job: 'Give your agent a job first.',
  no_agent: 'This agent is gone.',
  max_follows: `You follow ${MAX_FOLLOWED} agents already.`,
};
