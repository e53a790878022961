/** What an agent tells its player of its decisions. */
import type { TradingAgent } from '../../../../records/agents/zezo-exchange.ts';
import { reasons } from '../../../content/agents/network.ts';
import type { Call } from '../../../define.ts';

const KEPT = 20;

export type Reason = keyof typeof reasons;
export type Blanks = Record<string, string | number>;

/** All the ways in which an agent may say it. */
export function waysToSay(reason: Reason, blanks: Blanks) {
  return reasons[reason].map((text) =>
    text.replace(/\{(\w+)\}/g, (_, name) => (blanks[name] ?? '').toLocaleString('en-US')),
  );
}

/** The same again, as long as nothing else has happened, isn't worth a line. */
export async function tellDecision(call: Call, player: string, reason: Reason, blanks: Blanks) {
  const agent = await call.one<
    Pick<TradingAgent, 'log'>
  >`select log from trading_agents where player = ${player}`;
  if (!agent) return;
  const { log } = agent;
  const texts = waysToSay(reason, blanks);
  const isTrade = reason === 'buyShares' || reason === 'sellShares';
  if (!isTrade && texts.includes(log[0]?.text ?? '')) return;
  const text = texts[log.length % texts.length] ?? '';
  const entries = [{ at: Math.floor(call.now.getTime() / 1000), text }, ...log].slice(0, KEPT);
  await call.all`update trading_agents set log = ${JSON.stringify(entries)} where player = ${player}`;
}

interface Trade {
  side: 'buy' | 'sell';
  company: string;
  price: number;
  qty: number;
  limit: number;
}

/** Counts what an agent has spent, and has it tell why it traded. */
export async function noteTrade(call: Call, player: string, { side, company, price, qty, limit }: Trade) {
  const told = { code: company, price, limit };
  if (side === 'sell') return tellDecision(call, player, 'sellShares', told);
  const agent = await call.one<
    Pick<TradingAgent, 'rules'>
  >`update trading_agents set spent = spent + ${price * qty}
    where player = ${player} returning rules`;
  const stake = await call.one<{ held: number }>`select traded as held from company_shares
    where player = ${player} and company = ${company}`;
  const most = agent?.rules.find(({ code }) => code === company)?.max_shares ?? 0;
  return tellDecision(call, player, 'buyShares', { ...told, held: stake?.held ?? 0, most });
}
