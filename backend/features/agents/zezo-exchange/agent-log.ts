/** Logs what trading agents decide, for their players to read. */
import type { TradingAgent } from '../../../../records/agents/zezo-exchange.ts';
import { reasons } from '../../../content/agents/network.ts';
import type { Call } from '../../../define.ts';

const MAX_ENTRIES = 20;

export type Reason = keyof typeof reasons;
export type Blanks = Record<string, string | number>;

const PLACEHOLDER = /\{(\w+)\}/g;

/** Fills in all variants of a text, those that were used least recently first. */
export function phraseVariants(variants: readonly string[], blanks: Blanks, recent: readonly string[]) {
  const ago = (variant: string) => {
    const words = variant.split(/\{\w+\}/);
    const last = recent.findIndex((text) => words.every((part) => text.includes(part)));
    return last < 0 ? recent.length : last;
  };
  return [...variants]
    .sort((one, other) => ago(other) - ago(one))
    .map((variant) =>
      variant.replace(PLACEHOLDER, (_, name) => (blanks[name] ?? '').toLocaleString('en-US')),
    );
}

/** Logs a decision, unless it only repeats the last entry. */
export async function logDecision(call: Call, player: string, reason: Reason, blanks: Blanks) {
  const agent = await call.one<
    Pick<TradingAgent, 'log'>
  >`select log from trading_agents where player = ${player}`;
  if (!agent) return;
  const { log } = agent;
  const recent = log.map(({ text }) => text);
  const texts = phraseVariants(reasons[reason], blanks, recent);
  const isTrade = reason === 'buyShares' || reason === 'sellShares';
  if (!isTrade && texts.includes(recent[0] ?? '')) return;
  const [text = ''] = texts;
  const entries = [{ at: Math.floor(call.now.getTime() / 1000), text }, ...log].slice(0, MAX_ENTRIES);
  await call.all`update trading_agents set log = ${JSON.stringify(entries)} where player = ${player}`;
}

interface Trade {
  side: 'buy' | 'sell';
  company: string;
  price: number;
  qty: number;
  limit: number;
}

/** Adds to the agent's spending, and logs the reason for the trade. */
export async function logTrade(call: Call, player: string, { side, company, price, qty, limit }: Trade) {
  const blanks = { code: company, price, limit };
  if (side === 'sell') return logDecision(call, player, 'sellShares', blanks);
  const agent = await call.one<
    Pick<TradingAgent, 'rules'>
  >`update trading_agents set spent = spent + ${price * qty}
    where player = ${player} returning rules`;
  const stake = await call.one<{ held: number }>`select traded as held from company_shares
    where player = ${player} and company = ${company}`;
  const most = agent?.rules.find(({ code }) => code === company)?.max_shares ?? 0;
  return logDecision(call, player, 'buyShares', { ...blanks, held: stake?.held ?? 0, most });
}
