/** What is known of the Zezo Exchange, and what the player has begun to write there. */
import type { ExchangeMarket, ExchangeMe, TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho, verified } from '../../../core/player.ts';
import type { Form } from '../../../map/sync/forms.ts';
import { answerFor } from '../../../panel/answers.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { leadTo } from '../../../panel/scrolling/in-sight.ts';
import { askEdge } from '../../../shared/edge.ts';
import { type Limits, limitsOf } from './limits.ts';

export type Tab = 'market' | 'trade' | 'mine' | 'agent' | 'limits';

/** What is written for the trading agent. */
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

/** The panel is built again whenever somebody trades, so nothing that is being written may live in its fields alone. */
export const XC = {
  tab: 'market' as Tab,
  /** The company chosen to trade. */
  sel: '',
  ...nothingWritten(),
};

function nothingWritten() {
  return {
    order: { side: 'buy' as 'buy' | 'sell', qty: '1', price: '' },
    /** An order waits for the limits, which is where the player was led from. */
    ordering: false,
    /** Rules from an adviser, until they are saved. */
    draft: null as TradingRule[] | null,
    agent: null as Form<AgentSettings> | null,
    limits: null as Form<LimitFields> | null,
  };
}

/** Somebody else plays on this page now. */
export function forgetOnSignIn() {
  onWho.after('Zezo Exchange', () => Object.assign(XC, nothingWritten()));
}

export interface Exchange {
  m: ExchangeMarket;
  me: ExchangeMe | null;
  /** What the linked wallet lets the exchange take; none while that isn't known. */
  limits: Limits | null;
}

async function read(): Promise<Exchange> {
  const own = verified() ? rpc('exchange_me') : null;
  const [m, me] = await Promise.all([rpc('exchange_market'), own]);
  if (m.companies.length) globalThis.__xcCos = m.companies.map(({ code }) => code);
  const limits = m.contract && me?.wallet ? await limitsOf(m.contract, me.wallet).catch(() => null) : null;
  return { m, me, limits };
}

export const EXCHANGE = answerFor('exchange', read, { fresh: 15_000, follows: ['shares'] });

/** Opens a tab, at some part of it where the player is led there. */
export function show(tab: Tab, part?: string) {
  XC.tab = tab;
  refreshScreen('exchange');
  if (part) leadTo(part);
}

/** Has the exchange look at once at what has been ordered. It also does by itself, some seconds later. */
export async function wake() {
  await askEdge('zezo-exchange', { action: 'kick' }).catch(() => {});
}

/** The same, and shows what came of it. */
export async function kick() {
  await wake();
  await EXCHANGE.read();
}
