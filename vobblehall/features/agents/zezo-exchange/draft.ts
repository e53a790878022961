import type { TradingAgent, TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { mergeForm } from '../../../map/sync/forms.ts';
import { type AgentSettings, XC } from './state.ts';

/** Returns the unsaved settings of the trading agent. Rules from an adviser replace the current ones in the form. */
export function draftOf(agent: TradingAgent) {
  const now = settingsOf(agent);
  if (XC.draft && !XC.agent) {
    const budget = fieldOf(Math.ceil(agent.spent + maxSpending(XC.draft)));
    XC.agent = { before: now, here: { ...now, rules: structuredClone(XC.draft), budget } };
  }
  XC.agent = mergeForm(XC.agent, now);
  return XC.agent;
}

export function settingsOf({ active, rules, budget }: TradingAgent): AgentSettings {
  return { active, rules, budget: fieldOf(budget) };
}

function fieldOf(korl: number) {
  return korl ? String(korl) : '';
}

/** The most that these rules can spend. The budget also covers earlier purchases, which the caller adds. */
function maxSpending(rules: TradingRule[]) {
  return rules.reduce((sum, { buy_below, max_shares }) => sum + (buy_below ?? 0) * max_shares, 0);
}
