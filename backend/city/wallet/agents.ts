import type { Call } from '../../define.ts';

/** Has orders at the exchange and agents go on once their player has linked another wallet. */
export async function settleAgents(call: Call, player: string) {
  // Orders wait for weeks, and would end at the very price that the player has named. Also one that is being paid may go on.
  await call.all`update share_orders set wallet = address, can_pay = null, looked_at = null from wallets
    where wallets.player = ${player} and share_orders.player = ${player} and agent is null and status = 'open'
      and wallet <> address`;
  // Who rests in the Agent Network does no job either, and is woken there only with a wallet. The player starts its job again:
  // it may have rested so that it spends nothing.
  await call.all`with woken as (
      update agents set status = 'new' where owner = ${player} and status = 'paused'
        and not exists (select from trading_wallets() own where own.agent = agents.id) returning id
    ) update agent_jobs set active = false, x = null, y = null from woken where agent = id`;
}
