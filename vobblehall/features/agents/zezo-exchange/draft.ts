import type { TradingAgent, TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { XC } from './state.ts';

/**
 * What the player is writing for the trading agent. It begins with the rules of an adviser when there are any, else with
 * what the agent has, and anew once that was changed on another device.
 */
export function draftOf({ rules, budget, spent }: TradingAgent) {
  const from = JSON.stringify(XC.draft ?? [rules, budget]);
  if (XC.agent?.from === from) return XC.agent;
  const copies = (XC.draft ?? rules).map((rule) => ({ ...rule }));
  const enough = XC.draft ? Math.ceil(spent + mostSpent(XC.draft)) : budget;
  XC.agent = { rules: copies, budget: enough ? String(enough) : '', from };
  return XC.agent;
}

/** What rules can spend. A budget counts from the agent's first purchase, so it comes on top of what is spent. */
function mostSpent(rules: TradingRule[]) {
  return rules.reduce((sum, { buy_below, max_shares }) => sum + (buy_below ?? 0) * max_shares, 0);
}
