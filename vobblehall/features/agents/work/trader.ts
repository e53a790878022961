/** Who trades stocks keeps to limits that its player sets. */
import {
  type AgentJob,
  type JobAgent,
  TRADER_LIMITS,
  type TraderConfig,
} from '../../../../records/agents/work.ts';
import type { StocksInfo } from '../../../../records/markets/stocks.ts';
import { rpc } from '../../../core/backend.ts';
import { noAnswer, readerOf } from '../../../core/last-answer.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { figuresOf } from '../../money/earning/figures.ts';
import { JB } from './state.ts';

/**
 * Cap on the stock buttons drawn at once. Chosen symbols come first in the list, so the cut drops
 * unchosen ones before them.
 */
const SHOWN = 24;
/**
 * Offered while no prices have been read, or when the read list is empty.
 */
const USUAL = ['NVDA', 'AAPL', 'TSLA'];
const FRESH = 120_000;
const STOCKS = noAnswer<StocksInfo>();
const readStocks = readerOf(STOCKS, () => rpc('empire_stocks_info'), FRESH);

/**
 * Starting values for an agent without a config. The symbol list is empty on purpose: `save`
 * refuses it, so a player has to pick a stock before these amounts take effect.
 */
const FIRST: TraderConfig = {
  symbols: [],
  per_trade: 1000,
  max_total: 10_000,
  tp: 5,
  sl: 5,
  dip: 1,
  keep: 5000,
};

const FIELDS: { key: Exclude<keyof TraderConfig, 'symbols'>; label: string; unit: string; help?: string }[] =
  [
    { key: 'per_trade', label: 'Per trade', unit: '¢' },
    { key: 'max_total', label: 'Never more than', unit: '¢ in stocks' },
    { key: 'tp', label: 'Sell at profit', unit: '%' },
    { key: 'sl', label: 'Sell at loss (stop loss)', unit: '%' },
    { key: 'dip', label: 'Buy after a drop of', unit: '% from the 24h high', help: '0 = buy straight away' },
    { key: 'keep', label: 'Always keep', unit: '¢ for yourself' },
  ];

/**
 * Draws the positions first, then a hint, then the form. The stock buttons and the number fields
 * all write into one draft, kept per agent id in `JB.limits`, so what was typed survives a redraw
 * until `save` succeeds.
 */
export function showTrader(card: HTMLElement, agent: JobAgent, { cfg, trades }: AgentJob) {
  showPositions(card, agent, trades);
  if (!cfg?.symbols.length) card.append(el('p', 'gold', '⚠️ Set the limits below to start trading.'));
  else if (waits(cfg))
    card.append(el('p', 'gold', `It buys once you have ${coins(cfg.keep + cfg.per_trade)}.`));
  // An existing draft wins over the stored config. The spread copies one level only: `symbols` is
  // still the same array as in `cfg` or `FIRST`, so it has to be replaced, never changed in place.
  const limits = JB.limits.get(agent.id) ?? { ...(cfg ?? FIRST) };
  JB.limits.set(agent.id, limits);
  const box = v3Box(card, 'Your limits', 'calimits');
  const stocks = el('div', 'castocks');
  box.append(el('p', null, `Stocks it may trade (max ${TRADER_LIMITS.symbols}):`), stocks);
  chooseStocks(stocks, limits);
  for (const field of FIELDS) numberRow(box, field, limits);
  v3Btn(box, 'Save limits', (button) => save(agent, limits, button));
  const rules =
    'It uses your own city coins and only sells what it bought itself. Same prices, 0.5% fee and 15-minute hold as when you trade yourself. Stock prices go up and down: it can lose coins too.';
  box.append(el('small', null, rules));
}

/** What the player keeps leaves nothing for a trade. */
function waits({ keep, per_trade }: TraderConfig) {
  // With keep 5000 and per_trade 1000, a balance of 5999 waits and 6000 doesn't. A missing player
  // counts as a balance of 0.
  return (ZEZO.me?.balance ?? 0) < keep + per_trade;
}

function showPositions(card: HTMLElement, { id, name, positions }: JobAgent, trades: number) {
  // Adds up one column over all positions. Without positions both sums are 0, and the figures are
  // still shown.
  const sum = (of: 'cost' | 'value') => positions.reduce((total, position) => total + position[of], 0);
  const [cost, worth] = [sum('cost'), sum('value')];
  figuresOf(card, {
    'In stocks now': cost,
    'Worth now': worth,
    'Result now': gain(worth - cost),
    Trades: pts(trades),
  });
  // Without positions there is nothing to list or sell, so the button is left out too.
  if (!positions.length) return;
  const list = el('ul', 'caevents');
  for (const { s, qty, cost: paid, value } of positions) {
    const row = el('li');
    // Bought for 1000 and now worth 950 gives -50 and the class `dn`. No change counts as `up`.
    const change = value - paid;
    row.append(
      el('span', null, `📈 ${s} · ${qty.toFixed(4)} shares · cost ${coins(paid)}`),
      el('b', change < 0 ? 'dn' : 'up', gain(change)),
    );
    list.append(row);
  }
  card.append(list);
  const sell = async (button: HTMLButtonElement) => {
    // The request names only the agent, not the positions, and goes out only after the player
    // agrees.
    if (await ask({ title: `Sell every stock ${name} bought, at today's price?`, yes: 'Sell all' }))
      await zezoAct('agent_trader_sell_all', { p_agent: id }, 'Sold', button);
  };
  v3Btn(card, 'Sell all now', sell, 'ghost');
}

function gain(amount: number) {
  // Adds the plus sign that a number doesn't bring along; zero gets one as well.
  return `${amount < 0 ? '' : '+'}${pts(amount)} ¢`;
}

/**
 * Draws the buttons anew after each choice, as every button remembers in `isIn` whether its stock
 * was chosen when it was made.
 */
function chooseStocks(place: HTMLElement, limits: TraderConfig) {
  const show = () => {
    const all = STOCKS.d?.prices.map(({ s }) => s) ?? [];
    // The set removes duplicates and keeps the order of insertion. With TSLA chosen and no prices
    // yet, the row reads TSLA, NVDA, AAPL.
    const offered = new Set([...limits.symbols, ...(all.length ? all : USUAL)]);
    place.replaceChildren();
    for (const symbol of [...offered].slice(0, SHOWN)) chip(symbol);
  };
  const chip = (symbol: string) => {
    const isIn = limits.symbols.includes(symbol);
    const choose = () => {
      // Both branches assign a new array, which leaves the one shared with the stored config
      // untouched.
      if (isIn) limits.symbols = limits.symbols.filter((other) => other !== symbol);
      else if (limits.symbols.length < TRADER_LIMITS.symbols) limits.symbols = [...limits.symbols, symbol];
      else return toast(`Max ${TRADER_LIMITS.symbols} stocks.`);
      show();
    };
    const button = v3Btn(place, symbol, choose, isIn ? undefined : 'ghost');
    button.ariaPressed = String(isIn);
    button.translate = false;
  };
  show();
  // Draws at once with what is known, then again when the prices arrive. If reading fails, the
  // usual stocks simply stay.
  if (!STOCKS.d) readStocks().then(show, () => {});
}

function numberRow(
  box: HTMLElement,
  { key, label, unit, help }: (typeof FIELDS)[number],
  limits: TraderConfig,
) {
  const row = el('label', 'cfield calimit');
  const input = el('input');
  Object.assign(input, { type: 'number', min: 0, value: limits[key], placeholder: label });
  input.oninput = () => {
    // Goes into the draft on every keystroke. An empty field becomes 0, which keeps the config
    // numeric.
    limits[key] = Number(input.value) || 0;
  };
  row.append(el('span', null, label), input, el('span', null, unit));
  if (help) row.append(el('small', null, help));
  box.append(row);
}

async function save({ id, name }: JobAgent, limits: TraderConfig, button: HTMLButtonElement) {
  if (!limits.symbols.length) return toast('Pick at least 1 stock.');
  const text = `Limits saved: ${name} starts within 15 minutes`;
  // Sends the whole draft, including the fields the player didn't touch.
  const saved = await zezoAct('agent_trader_set', { p_agent: id, p_cfg: limits }, text, button);
  // An undefined result counts as not saved and keeps the draft for another try. Otherwise the
  // next drawing starts from the agent's own config again.
  if (saved !== undefined) JB.limits.delete(id);
}
