import { everyRound } from '../define.ts';
import { askMarket } from './market-data.ts';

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

/** What the market says of both coins, in dollars: the pool in which $KORL trades knows AVAX, too. */
function pricesIn({ data }: Pool, korlToken: string) {
  const { base_token_price_usd: base, base_token_price_native_currency: inAvax, ...other } = data.attributes;
  const isBase = data.relationships.base_token.data.id.toLowerCase().endsWith(korlToken.toLowerCase());
  return { KORL: Number(isBase ? base : other.quote_token_price_usd), AVAX: Number(base) / Number(inAvax) };
}

/** Keeps the prices of a public chain's coins. While the market doesn't answer, they grow old, and nobody pays. */
export const marketPrices = everyRound(60, async ({ settings, atomic }) => {
  const { chainNetwork, geckoTerminal, korlPool, korlToken } = settings;
  if (chainNetwork === 'local' || !geckoTerminal || !korlPool) return;
  const pool = await askMarket(geckoTerminal, `/networks/avax/pools/${korlPool}`);
  const prices = Object.entries(pricesIn(pool as Pool, korlToken));
  if (!prices.every(([, dollars]) => dollars > 0 && Number.isFinite(dollars))) return;
  await atomic(
    (call) =>
      call.all`insert into coin_prices select symbol, dollars, ${call.now}
      from json_to_recordset(${JSON.stringify(prices.map(([symbol, dollars]) => ({ symbol, dollars })))})
        as prices (symbol text, dollars numeric)
      on conflict (symbol) do update set dollars = excluded.dollars, at = excluded.at`,
  );
});
