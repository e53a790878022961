import type { PlotTrade, TradedPlot, TradeStatus } from '../../../../records/markets/trades.ts';
import { taxes } from '../../../../records/money/taxes.ts';
import { confetti } from '../../../core/confetti.ts';
import { verified } from '../../../core/player.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { nothingYet } from '../../../panel/nothing-yet.ts';
import { stableOrder } from '../../../panel/stable-order.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { dueToPartners } from '../../land/building-rules.ts';
import { withEarnings } from '../../land/earnings.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { playerField } from '../../players/social/player-field.ts';
import { placeOf } from '../property/listed.ts';
import { lotName, showGoods } from './lots.ts';
import { ownTrades } from './own-trades.ts';
import { tradeWith } from './trade-window.ts';

const STATUS: Record<TradeStatus, string> = {
  open: '⏳ Waiting',
  done: '✅ Done',
  failed: '❌ Failed',
  declined: '❌ Declined',
  cancelled: 'Cancelled',
  expired: 'Expired',
};

export function screen(body: HTMLElement) {
  v3Head(body, '🤝 Trades', 'Swap plots and coins with other players. Both of you confirm.');
  if (!verified()) return showSignInPrompt(body);
  playerField(body, {
    hint: 'Trade with player…',
    text: 'New trade',
    classes: 'btn sm',
    go: (player) => tradeWith(player),
  });
  ownTrades.show(body, (list) => {
    const hint = 'No trades yet. Open a neighbour or an online player and tap 🤝 Trade.';
    if (!list.length) nothingYet(body, 'parcelhub', hint);
    for (const trade of stableOrder('trades', list, ({ id }) => id)) showTrade(body, trade);
  });
}

function showTrade(body: HTMLElement, trade: PlotTrade) {
  const { mine, from, to, give_plots, get_plots, give_coins, get_coins, note, status } = trade;
  const row = v3Box(body, mine ? `You → ${to}` : `${from} → you`, 'trrow');
  showGoods(row, mine ? 'You give:' : `${from} gives:`, give_plots, give_coins);
  showGoods(row, mine ? 'You get:' : 'You give:', get_plots, get_coins);
  // Separate texts, as only whole texts are translated.
  const sides = el('small');
  sides.append(sideText(give_plots, give_coins), ' ⇄ ', sideText(get_plots, get_coins));
  row.append(sides);
  if (note) row.append(el('p', null, `💬 ${note}`));
  const end = el('div', 'crow');
  end.append(el('em', null, STATUS[status]));
  row.append(end);
  if (status === 'open') addAnswers(end, trade);
}

function sideText(plots: TradedPlot[], coins: number, tell = lotText) {
  const parts = plots.map(tell);
  if (coins) parts.push(`${pts(coins)} coins`);
  return parts.join(', ') || 'nothing';
}

function lotText(plot: TradedPlot) {
  const [x, y, code, shared] = plot;
  const tile = tileAt(x, y);
  const partners = shared ? ` · partners get ${shared}%` : '';
  // The building may have changed since an old trade.
  return withEarnings(shortLotText(plot) + partners, tile?.item === code ? tile : null);
}

function shortLotText([x, y, code]: TradedPlot) {
  return `${lotName(code)} (${placeOf({ x, y })})`;
}

function addAnswers(row: HTMLElement, { id, mine, give_plots, give_coins, get_plots, get_coins }: PlotTrade) {
  const answer = async (accept: boolean, message: string, button: HTMLButtonElement) => {
    const done = await zezoAct('empire_trade_answer', { p_id: id, p_accept: accept }, message, button);
    ownTrades.changed();
    return done;
  };
  if (mine) {
    v3Btn(row, 'Cancel', (button) => answer(false, 'Offer taken back', button), 'ghost');
    return;
  }
  const accept = v3Btn(row, '✅ Accept', async (button) => {
    const tax = give_coins !== get_coins ? ` ${taxes.sale}% of the coins goes to the city.` : '';
    const due = get_plots.reduce((sum, [x, y]) => {
      const tile = tileAt(x, y);
      return sum + (tile ? dueToPartners(tile) : 0);
    }, 0);
    const partners = due ? ` Your partners get ${coins(due)} back from you.` : '';
    const giving = `You give: ${sideText(get_plots, get_coins, shortLotText)}`;
    const gets = `You get: ${sideText(give_plots, give_coins, shortLotText)}`;
    const question = {
      title: 'Accept this trade?',
      text: `${giving}\n${gets}\nEverything swaps right away.${tax}${partners}`,
      yes: 'Accept',
    };
    if ((await ask(question)) && (await answer(true, '🤝 Trade done!', button))) confetti();
  });
  const price = get_coins - give_coins;
  disableFor(accept, price > 0 && whyNotPay(price));
  v3Btn(row, 'Decline', (button) => answer(false, 'Declined', button), 'ghost');
}
