import type { ExchangeMarket, ExchangeMe, TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho, verified } from '../../../core/player.ts';
import type { Form } from '../../../map/sync/forms.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { type Limits, limitsOf } from './limits.ts';

export type Tab = 'market' | 'trade' | 'mine' | 'agent' | 'limits';

export interface AgentSettings {
  active: boolean;
  rules: TradingRule[];
  budget: string;
}

/** In $KORL. */
export interface LimitFields {
  perTrade: string;
  perDay: string;
}

/** The content of all forms, kept here as each trade rebuilds the panel. */
export const XC = {
  tab: 'market' as Tab,
  /** The selected company's code. */
  sel: '',
  ...emptyForms(),
};

function emptyForms() {
  return {
    order: { side: 'buy' as 'buy' | 'sell', qty: '1', price: '' },
    /** The player was sent to the limits while placing an order. */
    ordering: false,
    /** Unsaved rules from an adviser. */
    draft: null as TradingRule[] | null,
    agent: null as Form<AgentSettings> | null,
    limits: null as Form<LimitFields> | null,
  };
}

/** Clears the forms when another player signs in. */
export function clearOnSignIn() {
  onWho.after('Zezo Exchange', () => Object.assign(XC, emptyForms()));
}

export interface Exchange {
  m: ExchangeMarket;
  me: ExchangeMe | null;
  /** Null without a wallet, or if they can't be read. */
  limits: Limits | null;
}

async function read(): Promise<Exchange> {
  const own = verified() ? rpc('exchange_me') : null;
  const [m, me] = await Promise.all([rpc('exchange_market'), own]);
  if (m.companies.length) globalThis.__xcCos = m.companies.map(({ code }) => code);
  const limits = m.contract && me?.wallet ? await limitsOf(m.contract, me.wallet).catch(() => null) : null;
  return { m, me, limits };
}

export const EXCHANGE = cachedAnswer('exchange', read, { fresh: 15_000, follows: ['shares'] });

/** Opens a tab, and scrolls to `part`. */
export function show(tab: Tab, part?: string) {
  XC.tab = tab;
  refreshScreen('exchange');
  if (part) followPart(part);
}

/** Makes the exchange match orders now instead of some seconds later. */
export async function matchOrders() {
  await callEdgeFunction('zezo-exchange', { action: 'kick' }).catch(() => {});
}

export async function matchAndReload() {
  await matchOrders();
  await EXCHANGE.read();
}
