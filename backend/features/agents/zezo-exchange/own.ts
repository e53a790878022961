import {
  type ExchangeFill,
  type ExchangeMe,
  type ExchangeOrder,
  exchangeRules,
  type TradingAgent,
} from '../../../../records/agents/zezo-exchange.ts';
import { type Reading, reads } from '../../../define.ts';
import { walletOf } from '../../markets/deeds/deeds.ts';
import { stakesOf } from './shares.ts';

const MAX_SHOWN = 20;

export const exchange_me = reads({}, async (call): Promise<ExchangeMe> => {
  const { id } = await call.me();
  const { wallet } = await walletOf(call);
  const stakes = await stakesOf(call, id);
  const agent = await call.one<TradingAgent>`select active, rules, budget, spent, log from trading_agents
    where player = ${id}`;
  return {
    wallet,
    holdings: stakes
      .filter(({ owned }) => owned > 0)
      .map(({ company, owned, offered, agent_offers, leaving }) => ({
        code: company,
        n: owned,
        locked: offered + agent_offers + leaving,
      })),
    orders: await ordersOf(call, id),
    fills: await fillsOf(call, id),
    agent: agent ?? { active: false, rules: [], budget: 0, spent: 0, log: [] },
  };
});

/** Open orders first. Hides orders that an agent has cancelled before any trade. */
function ordersOf({ all }: Reading, player: string) {
  return all<ExchangeOrder>`select id, side, qty, company as code, price, filled, status,
      case when by_agent then 'agent' else 'player' end as source, note,
      side = 'buy' and remaining > 0 and can_pay is false as waits
    from share_orders where player = ${player} and agent is null and not (by_agent and status = 'cancelled' and filled = 0)
    order by remaining > 0 desc, id desc limit ${MAX_SHOWN + 2 * exchangeRules.rules}`;
}

/** The seller's amounts are without the fee. */
async function fillsOf({ all }: Reading, player: string) {
  return all<ExchangeFill>`select side, qty, company as code,
      round(price * qty * case side when 'buy' then 1 else ${1 - exchangeRules.fee}::numeric end, 2) as amount,
      case outcome when 'paid' then 'settled' when 'unpaid' then 'not paid' else 'on its way' end as status,
      case when outcome = 'unpaid' then 'the buyer could not pay' end as error, tx
    from (
      select *, 'buy' as side, bid as own_order from share_trades where buyer = ${player}
      union all
      select *, 'sell', ask from share_trades where seller = ${player}
    ) own where not exists (select from share_orders where id = own_order and agent is not null) order by at desc, ref limit ${MAX_SHOWN}`;
}
