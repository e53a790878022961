/** Real prices, from the service that `STOCK_PRICES` names. */
import type { ServerSettings } from '../../../settings.ts';
import { every, everyWithContext, need, type Reading, type ServerContext } from '../../define.ts';
import { awaitService } from '../../outages.ts';
import { type AssetPrice, deleteOldPrices, drawPrices, keepPrices } from './prices.ts';

const TIMEOUT_MS = 5000;
/** With older prices, players could trade on what has happened since. */
const MAX_AGE_MS = 10 * 60_000;

/** Our own small coins are missing, as players could move their price before they trade. */
const coins = new Map([
  ['BTC', 'BINANCE:BTCUSDT'],
  ['ETH', 'BINANCE:ETHUSDT'],
  ['AVAX', 'BINANCE:AVAXUSDT'],
]);
const withoutRealPrice = new Set(['KORL', 'PEAK', 'IXIC']);

export function isOnRealMarket(symbol: string) {
  return !withoutRealPrice.has(symbol);
}

/** The price of the last real trade, if it was between these times. */
async function askPrice(
  { stockPrices, stockPricesKey }: ServerSettings,
  symbol: string,
  since = Date.now() - MAX_AGE_MS,
  until = Number.POSITIVE_INFINITY,
) {
  if (!isOnRealMarket(symbol)) return;
  const url = new URL(`${stockPrices}/quote`);
  url.searchParams.set('symbol', coins.get(symbol) ?? symbol);
  const answer = await awaitService(
    'The service of STOCK_PRICES',
    fetch(url, {
      headers: { 'x-finnhub-token': stockPricesKey },
      redirect: 'error',
      signal: AbortSignal.timeout(TIMEOUT_MS),
    }),
  ).catch(() => undefined);
  if (!answer?.ok) return;
  const { c: price, t: seconds }: { c?: number; t?: number } = await answer.json().catch(() => ({}));
  const at = Number(seconds) * 1000;
  const isFresh = at > since && at < until;
  return isFresh && Number.isFinite(price) && Number(price) > 0 ? price : undefined;
}

/** Requests the price after the order, so that players can't know it before. */
export async function realPrice(settings: ServerSettings, { p_sym }: { p_sym: string }) {
  if (!settings.stockPrices) return;
  const price = await askPrice(settings, p_sym);
  need(price, 'no_price');
  return price;
}

/** The last price of a stock before the exchange closed. Undefined if it was traded again since. */
export async function closingPrice(settings: ServerSettings, symbol: string, bell: Date) {
  if (coins.has(symbol)) return;
  return askPrice(settings, symbol, bell.getTime() - MAX_AGE_MS, bell.getTime() + 2 * MAX_AGE_MS);
}

export const ownPrices = everyWithContext(60, async ({ settings, atomic }) => {
  if (!settings.stockPrices) await atomic(drawPrices);
});

export const oldPrices = every(86_400, deleteOldPrices);

/** Runs as often as the service answers for free. */
export const realPrices = everyWithContext(180, async (context) => {
  if (context.settings.stockPrices) await readPrices(context);
});

/** An asset without a price gets its last one, which may be from Friday. */
export async function readPrices({ settings, atomic }: ServerContext) {
  const assets = await atomic(
    (call) => call.all<{ symbol: string; isKnown: boolean }>`select symbol,
        exists (select from asset_prices where asset_prices.symbol = assets.symbol and is_real) as "isKnown"
      from assets order by place`,
  );
  const prices: AssetPrice[] = [];
  for (const { symbol, isKnown } of assets) {
    // From before the request: players may have seen this price, so orders placed meanwhile need a newer one.
    const at = new Date();
    const price = await askPrice(settings, symbol, isKnown ? undefined : 0);
    if (price) prices.push({ symbol, price, at });
  }
  if (!prices.length) return;
  await atomic(async (call) => {
    await call.all`delete from asset_prices where not is_real`;
    await keepPrices(call, prices, true);
  });
}

/** Whether any prices are made up. With real ones, that ends when they are first read. */
export async function hasOwnPrices(call: Reading) {
  return Boolean(await call.one`select symbol from asset_prices where not is_real limit 1`);
}
