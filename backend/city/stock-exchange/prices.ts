import { newAssets } from '../../content/markets/assets.ts';
import { type Call, everyStart, need } from '../../define.ts';
import { type Asset, nextPrice, normalRandom } from '../economy/markets/stocks.ts';
import { tradingHours } from './hours.ts';

/** Seconds of trading in a year. */
const TRADING_SECONDS = { coins: 31_557_600, others: 5_896_800 };
/** The time between two points of a chart. */
const CHART_STEP_MS = 30 * 60_000;
/** Days of prices to keep, for charts and players' profits. */
const RETENTION_DAYS = 15;

/** Gives a new city random past prices for its charts. They end at the usual prices, which purchases depend on. */
export const exchange = everyStart(async (call) => {
  const rows = newAssets.map((asset) => ({ ...asset, is_coin: asset.kind === 'crypto' }));
  await call.all`insert into assets (symbol, usual, swing, is_coin, kind, name)
    select symbol, usual, swing, is_coin, kind, name from json_populate_recordset(null::assets, ${JSON.stringify(rows)})
    on conflict (symbol) do update set usual = excluded.usual, swing = excluded.swing, name = excluded.name`;
  const { opened, closed } = await tradingHours(call);
  const evening = new Date(opened.getTime() - CHART_STEP_MS);
  await call.all`
    with opening as materialized (
      select symbol, is_coin, now, usual / first_price_at(symbol, now) as scale
      from assets, (select ${call.now}::timestamptz as now) moment
    )
    insert into asset_prices (symbol, slot, at, price)
    select symbol, slot, slot, scale * first_price_at(symbol, slot) from opening,
      generate_series(
        case when is_coin then now - interval '25 hours' else ${evening}::timestamptz end,
        case when is_coin then now else least(${closed}, now) end,
        interval '30 minutes'
      ) time,
      date_bin('30 minutes', time, timestamptz 'epoch') slot
    where not exists (select from asset_prices)`;
});

export interface AssetPrice {
  symbol: string;
  price: number;
  /** Now if undefined. */
  at?: Date;
}

/** Doesn't replace newer prices. */
export function keepPrices(call: Call, prices: AssetPrice[], isReal = false) {
  const rows = prices.map((price) => ({ at: call.now, ...price }));
  return call.all`insert into asset_prices (symbol, slot, at, price, is_real)
    select symbol, date_bin('10 minutes', at, timestamptz 'epoch'), at, price, ${isReal}
    from json_to_recordset(${JSON.stringify(rows)}) as new (symbol text, price float, at timestamptz)
    on conflict (symbol, slot) do update set at = excluded.at, price = excluded.price, is_real = excluded.is_real
    where asset_prices.at <= excluded.at`;
}

interface TradedAsset {
  symbol: string;
  kind: Asset['kind'] | 'index';
  swing: number;
  is_coin: boolean;
  price: number;
  /** Seconds of trading since its last price. */
  seconds: number;
}

/** Draws the next price of everything that is traded at this hour. */
export async function drawPrices(call: Call) {
  const { isOpen } = await tradingHours(call);
  const assets = await call.all<TradedAsset>`
    select assets.symbol, kind, swing, is_coin, coalesce(last.price, first_price_at(assets.symbol, ${call.now})) as price,
      seconds_traded(is_coin, ${call.now}) - seconds_traded(is_coin, coalesce(last.at, ${call.now})) as seconds
    from assets left join lateral (
      select price, at from asset_prices where asset_prices.symbol = assets.symbol order by slot desc limit 1
    ) last on true
    where is_coin or ${isOpen}`;
  const market = normalRandom();
  const prices = assets.map(({ symbol, kind, swing, is_coin, price, seconds }) => {
    const asset = { kind: kind === 'index' ? 'etf' : kind, swing };
    const years = Math.max(0, seconds) / (is_coin ? TRADING_SECONDS.coins : TRADING_SECONDS.others);
    return { symbol, kind, price: nextPrice(price, asset, years, { market, own: normalRandom() }) };
  });
  await keepPrices(call, prices);
  return prices;
}

/** Without a `marketPrice`, the price is drawn now, so that players can't know it before. */
export async function priceForOrder(call: Call, symbol: string, marketPrice?: number) {
  if (!marketPrice) {
    const drawn = (await drawPrices(call)).find((each) => each.symbol === symbol);
    need(drawn && drawn.kind !== 'index', 'no_price');
    return drawn.price;
  }
  const asset = await call.one<{ is_coin: boolean }>`select is_coin from assets where symbol = ${symbol}`;
  need(asset?.is_coin || (await tradingHours(call)).isOpen, 'no_price');
  await keepPrices(call, [{ symbol, price: marketPrice }], true);
  return marketPrice;
}

/** Keeps the last price of each asset, as the next one is based on it. */
export function deleteOldPrices(call: Call) {
  return call.all`delete from asset_prices old
    where slot < ${call.now}::timestamptz - make_interval(days => ${RETENTION_DAYS})
      and exists (select from asset_prices newer where newer.symbol = old.symbol and newer.slot > old.slot)`;
}
