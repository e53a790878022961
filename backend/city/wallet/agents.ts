import type { Call } from '../../define.ts';

/** Moves orders and agents to the wallet that a player has just linked. */
export async function settleAgents(call: Call, player: string) {
  // Orders wait for weeks, and would otherwise end at the very price that they were waiting for.
  await call.all`update share_orders set wallet = address, can_pay = null, looked_at = null from wallets
    where wallets.player = ${player} and share_orders.player = ${player} and agent is null and status = 'open'
      and wallet <> address`;
  // Paused agents need a wallet to resume. Their jobs stay off, as they may have been paused to stop spending.
  await call.all`with reset_agents as (
      update agents set status = 'new' where owner = ${player} and status = 'paused'
        and not exists (select from trading_wallets() own where own.agent = agents.id) returning id
    ) update agent_jobs set active = false, x = null, y = null from reset_agents where agent = id`;
}
