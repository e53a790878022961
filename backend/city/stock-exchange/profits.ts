import type { Reading } from '../../define.ts';

export interface StockProfit {
  player: string;
  /** Includes open positions. */
  profit: number;
  /** The highest amount invested at any one time. */
  invested: number;
}

/** Reaches back two weeks. Leaves out players who neither owned nor traded anything. */
export function stockProfits(
  call: Reading,
  players: string[],
  since: Date,
  until = call.now,
): Promise<StockProfit[]> {
  return call.all`
    with moves as materialized (
      select id, player, symbol, case side when 'buy' then qty else -qty end as qty,
        case side when 'buy' then coins else -coins end as coins, at > ${until} as is_later
      from stock_trades where player = any(${players}) and at > ${since}
    ), held as (
      select player, symbol, sum(now) as now, sum(now) - sum(since) as before
      from (
        select player, symbol, qty as now, 0 as since from stock_positions where player = any(${players})
        union all select player, symbol, case when is_later then -qty else 0 end, case when is_later then 0 else qty end
        from moves
      ) each
      group by player, symbol
    ), prices as materialized (
      select symbol, price_at(symbol, ${until})::float as now, price_at(symbol, ${since})::float as before
      from (select distinct symbol from held) its
    ), worth as (
      select player, sum(held.now * prices.now) as now, sum(greatest(held.before, 0) * prices.before) as before
      from held join prices using (symbol) group by player
    ), put_in as (
      select player, coins, sum(coins) over (partition by player order by id) as so_far from moves
      where not is_later
    )
    select player, round(worth.now - worth.before - coalesce(sum(coins), 0))::float as profit,
      round(worth.before + greatest(max(so_far), 0))::float as invested
    from worth left join put_in using (player) group by player, worth.now, worth.before`;
}
