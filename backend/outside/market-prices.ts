import { type Call, everyWithContext } from '../define.ts';
import { askMarket } from './market-data.ts';

/** Prices to keep for the median, one a minute. */
const MAX_READINGS = 15;

interface Pool {
  data: {
    attributes: {
      base_token_price_usd: string;
      base_token_price_native_currency: string;
      quote_token_price_usd: string;
    };
    relationships: { base_token: { data: { id: string } } };
  };
}

/** The prices of $KORL and AVAX in dollars, both from the pool in which $KORL trades. */
function parsePrices({ data }: Pool, korlToken: string) {
  const { base_token_price_usd: base, base_token_price_native_currency: inAvax, ...other } = data.attributes;
  const isBase = data.relationships.base_token.data.id.toLowerCase().endsWith(korlToken.toLowerCase());
  return { KORL: Number(isBase ? base : other.quote_token_price_usd), AVAX: Number(base) / Number(inAvax) };
}

/** Updates the prices of both coins on a public chain. If the market doesn't respond, they expire and payments stop. */
export const marketPrices = everyWithContext(60, async ({ settings, atomic }) => {
  const { chainNetwork, geckoTerminal, korlPool, korlToken } = settings;
  if (chainNetwork === 'local' || !geckoTerminal || !korlPool) return;
  const pool = await askMarket(geckoTerminal, `/networks/avax/pools/${korlPool}`);
  const prices = Object.entries(parsePrices(pool as Pool, korlToken));
  if (!prices.every(([, dollars]) => dollars > 0 && Number.isFinite(dollars))) return;
  await atomic(async (call) => {
    for (const [symbol, dollars] of prices) await saveReading(call, symbol, dollars);
  });
});

/**
 * A few trades can raise the price in a small pool for a minute, while players may pay the quoted price for an hour. So
 * a higher price only counts once it is the median, a lower one at once.
 */
async function saveReading(call: Call, symbol: string, dollars: number) {
  await call.all`insert into market_readings values (${symbol}, ${call.now}, ${dollars})`;
  await call.all`delete from market_readings where symbol = ${symbol} and at < (
    select at from market_readings where symbol = ${symbol} order by at desc offset ${MAX_READINGS - 1} limit 1)`;
  await call.all`insert into coin_prices
    select ${symbol}, least(${dollars}, percentile_disc(0.5) within group (order by dollars)), ${call.now}
      from market_readings where symbol = ${symbol}
    on conflict (symbol) do update set dollars = excluded.dollars, at = excluded.at`;
}
