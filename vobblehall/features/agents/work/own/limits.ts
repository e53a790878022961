import {
  type JobAgent,
  TRADER_LIMITS,
  type TraderConfig,
  workRules,
} from '../../../../../records/agents/work.ts';
import { type StocksInfo, stockRules } from '../../../../../records/money/stock-exchange.ts';
import { cachedReader, createAnswerCache } from '../../../../core/answer-cache.ts';
import { rpc } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import { type Form, mergeForm, saveForm } from '../../../../map/sync/forms.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtOwnWhen } from '../../../../shared/format.ts';
import { type NumberRules, numberInput, reportInvalidNumber } from '../../../../shared/number-input.ts';
import { fetchJob } from '../answers.ts';
import { JB } from '../state.ts';
import { isPaused } from './state-of.ts';

const MAX_SHOWN = 24;
const SUGGESTED = ['NVDA', 'AAPL', 'TSLA'];
const MAX_AGE_MS = 120_000;
const STOCKS = createAnswerCache<StocksInfo>();
const readStocks = cachedReader(STOCKS, () => rpc('empire_stocks_info'), MAX_AGE_MS);

const DEFAULT_LIMITS: TraderConfig = {
  symbols: [],
  per_trade: 1000,
  max_total: 10_000,
  tp: 5,
  sl: 5,
  dip: 1,
  keep: 5000,
};

interface Field extends NumberRules {
  key: Exclude<keyof TraderConfig, 'symbols'>;
  label: string;
  unit: string;
  help?: string;
}

const PERCENT = { least: 0, most: 100, parts: true };
const FIELDS: Field[] = [
  { key: 'per_trade', label: 'Per trade', unit: '¢', least: TRADER_LIMITS.per_trade },
  { key: 'max_total', label: 'Never more than', unit: '¢ in stocks', least: TRADER_LIMITS.per_trade },
  // A profit may exceed 100%, a loss can't.
  { key: 'tp', label: 'Sell at profit', unit: '%', ...PERCENT, most: 1000 },
  { key: 'sl', label: 'Sell at loss (stop loss)', unit: '%', ...PERCENT },
  {
    key: 'dip',
    label: 'Buy after a drop of',
    unit: '% from the 24h high',
    help: '0 = buy straight away',
    ...PERCENT,
  },
  { key: 'keep', label: 'Always keep', unit: '¢ for yourself', least: 0 },
];

const RULES = `It uses your own city coins and only sells what it bought itself. Same prices, ${stockRules.fee}% fee and ${stockRules.holdMinutes}-minute hold as when you trade yourself. Stock prices go up and down: it can lose coins too.`;

export function showLimits(card: HTMLElement, agent: JobAgent, saved: TraderConfig | null) {
  // Keeps unsaved limits when the panel is rebuilt.
  const form = mergeForm(JB.limits.get(agent.id), saved ?? DEFAULT_LIMITS);
  JB.limits.set(agent.id, form);
  const { before, here: limits } = form;
  const change = (changed: Partial<TraderConfig>) => void Object.assign(limits, changed);
  const box = v3Box(card, 'Your limits', 'calimits');
  const stocks = el('div', 'castocks');
  box.append(el('p', null, `Stocks it may trade (max ${TRADER_LIMITS.symbols}):`), stocks);
  chooseStocks(stocks, limits, change);
  for (const { key, label, unit, help, ...rules } of FIELDS) {
    const row = el('label', 'cfield calimit');
    // An invalid number arrives as an empty text, and mustn't turn into 0.
    const write = (text: string) => change({ [key]: text ? Number(text) : before[key] });
    const input = numberInput(limits[key], write, rules);
    input.placeholder = label;
    row.append(el('span', null, label), input, el('span', null, unit));
    if (help) row.append(el('small', null, help));
    box.append(row);
  }
  // Returns no promise, which would block the button while saving: limits typed meanwhile have to be saved, too.
  v3Btn(box, 'Save limits', () => void save(agent, form, box));
  box.append(el('small', null, RULES));
}

function chooseStocks(
  container: HTMLElement,
  limits: TraderConfig,
  change: (changed: Partial<TraderConfig>) => void,
) {
  const show = () => {
    const all = STOCKS.d?.prices.map(({ s }) => s) ?? [];
    const offered = all.length ? all.slice(0, MAX_SHOWN) : SUGGESTED;
    container.replaceChildren();
    for (const symbol of new Set([...offered, ...limits.symbols])) offer(symbol);
  };
  const offer = (symbol: string) => {
    const button = v3Btn(container, symbol, () => choose(symbol, button), 'ghost');
    button.ariaPressed = String(limits.symbols.includes(symbol));
    button.translate = false;
  };
  const choose = (symbol: string, button: HTMLButtonElement) => {
    const others = limits.symbols.filter((other) => other !== symbol);
    const isIn = others.length < limits.symbols.length;
    if (!isIn && others.length >= TRADER_LIMITS.symbols) return toast(`Max ${TRADER_LIMITS.symbols} stocks.`);
    change({ symbols: isIn ? others : [...others, symbol] });
    button.ariaPressed = String(!isIn);
  };
  show();
  if (!STOCKS.d) readStocks().then(show, () => {});
}

async function save(agent: JobAgent, form: Form<TraderConfig>, box: HTMLElement) {
  const { id, name } = agent;
  if (reportInvalidNumber(box)) return;
  const read = async () => (await fetchJob(agent))?.cfg ?? form.before;
  const args = (limits: TraderConfig) => {
    if (limits.symbols.length) return { p_agent: id, p_cfg: limits };
    toast('Pick at least 1 stock.');
  };
  const message = (_: TraderConfig, from: string | null) => {
    if (isPaused(agent)) return 'Limits saved';
    return `Limits saved: ${name} starts ${from ? fmtOwnWhen(from) : `within ${workRules.tradingMinutes} minutes`}`;
  };
  await saveForm('agent_trader_set', { form, id, read, args }, message);
}
