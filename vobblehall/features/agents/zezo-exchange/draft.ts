import type { TradingAgent, TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { catchUp } from '../../../map/sync/forms.ts';
import { type AgentSettings, XC } from './state.ts';

/** What the player is writing for the trading agent. An adviser's rules are filled in over what it has. */
export function draftOf(agent: TradingAgent) {
  const now = settingsOf(agent);
  if (XC.draft && !XC.agent) {
    const budget = fieldOf(Math.ceil(agent.spent + mostSpent(XC.draft)));
    XC.agent = { before: now, here: { ...now, rules: structuredClone(XC.draft), budget } };
  }
  XC.agent = catchUp(XC.agent, now);
  return XC.agent;
}

export function settingsOf({ active, rules, budget }: TradingAgent): AgentSettings {
  return { active, rules, budget: fieldOf(budget) };
}

function fieldOf(korl: number) {
  return korl ? String(korl) : '';
}

/** What rules can spend. A budget counts from the agent's first purchase, so it comes on top of what is spent. */
function mostSpent(rules: TradingRule[]) {
  return rules.reduce((sum, { buy_below, max_shares }) => sum + (buy_below ?? 0) * max_shares, 0);
}
