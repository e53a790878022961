/** What an agent tells its player of its decisions. */
import type { TradingAgent } from '../../../../records/agents/zezo-exchange.ts';
import { reasons } from '../../../content/agents/network.ts';
import type { Call } from '../../../define.ts';

const KEPT = 20;

export type Reason = keyof typeof reasons;
export type Blanks = Record<string, string | number>;

const BLANK = /\{(\w+)\}/g;

/** All the ways in which an agent may say something, first those that haven't been heard for the longest time. */
export function waysToSay(ways: readonly string[], blanks: Blanks, said: readonly string[]) {
  const ago = (way: string) => {
    const words = way.split(/\{\w+\}/);
    const last = said.findIndex((text) => words.every((part) => text.includes(part)));
    return last < 0 ? said.length : last;
  };
  return [...ways]
    .sort((one, other) => ago(other) - ago(one))
    .map((way) => way.replace(BLANK, (_, name) => (blanks[name] ?? '').toLocaleString('en-US')));
}

/** The same again, as long as nothing else has happened, isn't worth a line. */
export async function tellDecision(call: Call, player: string, reason: Reason, blanks: Blanks) {
  const agent = await call.one<
    Pick<TradingAgent, 'log'>
  >`select log from trading_agents where player = ${player}`;
  if (!agent) return;
  const { log } = agent;
  const said = log.map(({ text }) => text);
  const texts = waysToSay(reasons[reason], blanks, said);
  const isTrade = reason === 'buyShares' || reason === 'sellShares';
  if (!isTrade && texts.includes(said[0] ?? '')) return;
  const [text = ''] = texts;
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
