/** Coins that players have given to their agents to work with. Players also pay debts from them. */
import type { Call, Reading } from '../define.ts';

interface AgentCash {
  agent: number;
  coins: number;
}

/** Returns whole coins. Fractions stay with the agent. */
export function agentsCash(call: Reading, player: string) {
  return call.all<AgentCash>`select agent, floor(cash) as coins
    from agent_jobs join agents on id = agent where owner = ${player} and cash >= 1 order by cash desc`;
}

/** Returns how many coins were taken. */
export async function takeFromAgents(call: Call, player: string, most: number) {
  if (most <= 0) return 0;
  const balances = await agentsCash(call, player);
  let total = 0;
  for (const { agent, coins } of balances) {
    const part = Math.min(coins, most - total);
    if (!part) break;
    await takeCash(call, agent, part);
    total += part;
  }
  if (total) await call.pay(player, total, 'agent money');
  return total;
}

/** `given` is an agent's working money. Cash above it is paid out as profit, so it can't exceed what is left. */
export function takeCash(call: Call, agent: number, coins: number) {
  return call.all`update agent_jobs set cash = cash - ${coins}, given = least(given, floor(cash - ${coins}))
    where agent = ${agent}`;
}
