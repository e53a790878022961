/** Calculates prices from before the city had its own, and from downtime, so that charts always show two weeks. */
import { type Call, everyWithContext } from '../../../define.ts';

/** Half hours per transaction, as each takes a while. */
const BATCH_SIZE = 5;

export const pastPrices = everyWithContext(300, async ({ settings, atomic }) => {
  if (settings.vobbleOff || settings.stockPrices) return;
  const assets = await atomic(
    (call) => call.all<{ symbol: string }>`select symbol from assets order by place`,
  );
  for (const { symbol } of assets) while (await atomic((call) => addPastPrices(call, symbol)));
});

/** Adds some half hours before the first price in the charts. Returns whether any were missing. */
export async function addPastPrices(call: Call, asset: string) {
  const added = await call.all`
    with first as materialized (
      select slot, is_coin, price / first_price_at(symbol, slot)::float as scale
      from asset_prices join assets using (symbol)
      where symbol = ${asset} and slot > ${call.now}::timestamptz - interval '14 days' order by slot limit 1
    ), missing as materialized (
      select time, scale from first, generate_series(
        slot - interval '30 minutes', ${call.now}::timestamptz - interval '14 days', interval '-30 minutes'
      ) time, lateral (select time at time zone 'America/New_York' as local) there
      where is_coin or (extract(isodow from local) < 6 and local::time >= '9:30' and local::time < '16:00')
      order by time desc limit ${BATCH_SIZE}
    )
    insert into asset_prices (symbol, slot, at, price)
    select ${asset}, time, time, scale * first_price_at(${asset}, time)::float from missing returning slot`;
  return added.length > 0;
}
