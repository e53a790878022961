/** What the exchange's stocks, funds and crypto cost on the real market, where a setting names a service that knows. */
import type { ServerSettings } from '../../../settings.ts';
import { every, everyRound, need, type Reading, type ServerContext } from '../../define.ts';
import { awaitService } from '../../outages.ts';
import { drawPrices, forgetOldPrices, type Known, keepPrices } from './prices.ts';

const PATIENCE = 5000;
/** An older price would let players trade on what has happened since. */
const FRESH = 10 * 60_000;

/** The small coins of our own are missing: whoever trades them could first move their price. */
const coins = new Map([
  ['BTC', 'BINANCE:BTCUSDT'],
  ['ETH', 'BINANCE:ETHUSDT'],
  ['AVAX', 'BINANCE:AVAXUSDT'],
]);
const untold = new Set(['KORL', 'PEAK', 'IXIC']);

export function isOnRealMarket(symbol: string) {
  return !untold.has(symbol);
}

/** The price of the last real trade, if that was just now, or after another time. */
async function askPrice(
  { stockPrices, stockPricesKey }: ServerSettings,
  symbol: string,
  since = Date.now() - FRESH,
  until = Number.POSITIVE_INFINITY,
) {
  if (!isOnRealMarket(symbol)) return;
  const asked = new URL(`${stockPrices}/quote`);
  asked.searchParams.set('symbol', coins.get(symbol) ?? symbol);
  const answer = await awaitService(
    'The service of STOCK_PRICES',
    fetch(asked, {
      headers: { 'x-finnhub-token': stockPricesKey },
      redirect: 'error',
      signal: AbortSignal.timeout(PATIENCE),
    }),
  ).catch(() => undefined);
  if (!answer?.ok) return;
  const { c: price, t: seconds }: { c?: number; t?: number } = await answer.json().catch(() => ({}));
  const at = Number(seconds) * 1000;
  const isFresh = at > since && at < until;
  return isFresh && Number.isFinite(price) && Number(price) > 0 ? price : undefined;
}

/** What an order is carried out at. It is asked for after the order, so that nobody knows it before. */
export async function realPrice(settings: ServerSettings, { p_sym }: { p_sym: string }) {
  if (!settings.stockPrices) return;
  const price = await askPrice(settings, p_sym);
  need(price, 'no_price');
  return price;
}

/** What a stock cost when the exchange last closed, unless it was traded again since, as coins always are. */
export async function closingPrice(settings: ServerSettings, symbol: string, bell: Date) {
  if (coins.has(symbol)) return;
  return askPrice(settings, symbol, bell.getTime() - FRESH, bell.getTime() + 2 * FRESH);
}

/** The city's own prices move on while nobody trades, too. */
export const ownPrices = everyRound(60, async ({ settings, atomic }) => {
  if (!settings.stockPrices) await atomic(drawPrices);
});

export const oldPrices = every(86_400, forgetOldPrices);

/** Keeps what the real market says, as often as the service answers without payment. */
export const realPrices = everyRound(180, async (context) => {
  if (context.settings.stockPrices) await readPrices(context);
});

/** What has no price yet gets its last one, which may be that of last Friday. */
export async function readPrices({ settings, atomic }: ServerContext) {
  const assets = await atomic(
    (call) => call.all<{ symbol: string; isKnown: boolean }>`select symbol,
        exists (select from asset_prices where asset_prices.symbol = assets.symbol and is_real) as "isKnown"
      from assets order by place`,
  );
  const prices: Known[] = [];
  for (const { symbol, isKnown } of assets) {
    // An order that comes while the others are asked for must wait for the next price: this one may have been seen.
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

/** Whether assets still cost what the city has made up. With real prices that is so until they are read for the first time. */
export async function hasOwnPrices(call: Reading) {
  return Boolean(await call.one`select symbol from asset_prices where not is_real limit 1`);
}
