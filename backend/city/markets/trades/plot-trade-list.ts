import type { MeRecord } from '../../../../records/city.ts';
import type { PlotTrade, TradedPlot, TradeStatus } from '../../../../records/markets/trades.ts';
import { type Player, type Reading, recordPart } from '../../../define.ts';
import { itemTradesOf } from './item-trades.ts';
import type { OfferedPlots } from './plot-trades.ts';
import { type Trade, tradesSince } from './trade.ts';

/** Open offers first. An offer expires when one of its plots changes. */
export async function plotTradesOf(call: Reading, { id: me }: Player): Promise<PlotTrade[]> {
  type Row = Trade<OfferedPlots> & Pick<PlotTrade, 'from' | 'to' | 'note'> & { ended: TradeStatus | null };
  const rows = await call.all<Row>`
    with mine as (
      select * from player_trades where kind = 'plots' and ${me} in (sender, receiver)
        and not exists (select from blocks where player = ${me} and blocked = sender)
      order by status = 'open' and made_at > ${tradesSince(call)} desc, id desc limit 60
    ), offered as (
      select id, sender as owner, plot.* from mine,
        json_to_recordset(gives->'plots') as plot (x int, y int, item text, building bigint, worth bigint)
      union all
      select id, receiver, plot.* from mine,
        json_to_recordset(gets->'plots') as plot (x int, y int, item text, building bigint, worth bigint)
    ), gone as (
      select id from offered left join plots using (x, y, owner) left join items on code = plots.item
      where plots.x is null
        or plots.item is distinct from offered.item or plots.building is distinct from offered.building
        or coalesce(custom_cost, items.worth[upg + 1], 0) <> offered.worth
    )
    select mine.*, senders.handle as "from", receivers.handle as "to",
      case when status <> 'open' then status
        when made_at <= ${tradesSince(call)} or mine.id in (select id from gone) then 'expired' end as ended
    from mine join players senders on senders.id = sender join players receivers on receivers.id = receiver
    order by id desc`;
  const plotsOf = ({ plots }: OfferedPlots) =>
    plots.map(({ x, y, item, shared }): TradedPlot => (shared ? [x, y, item, shared] : [x, y, item]));
  const latest = rows.map(({ id, sender, from, to, gives, gets, note, ended }) => ({
    id,
    mine: sender === me,
    from,
    to,
    note,
    status: ended ?? 'open',
    give_plots: plotsOf(gives),
    get_plots: plotsOf(gets),
    give_coins: gives.coins,
    get_coins: gets.coins,
  }));
  return latest.sort((one, other) => Number(other.status === 'open') - Number(one.status === 'open'));
}

async function tradeFor(call: Reading, me: Player): Promise<MeRecord['trade']> {
  // Every load of the city runs this. Usually there is no open offer, so it checks before reading old trades.
  const last = await call.one<{ at: Date | null }>`select max(made_at) as at from player_trades
    where receiver = ${me.id} and status = 'open'`;
  if (!last?.at || last.at <= tradesSince(call)) return null;
  const trade = (await plotTradesOf(call, me)).find(({ mine, status }) => !mine && status === 'open');
  if (trade) return { from: trade.from, kind: 'plots' };
  const [items] = (await itemTradesOf(call, me)).incoming;
  return items ? { from: items.who, kind: 'items' } : null;
}

export const waitingTrade = recordPart(async (call, me) => ({ trade: await tradeFor(call, me) }));
