/** A stock that players can trade. `chart` is its name for chart widgets. */
export interface Stock {
  symbol: string;
  name: string;
  chart: string;
}

function listed(exchange: string, names: Record<string, string>): Stock[] {
  return Object.entries(names).map(([symbol, name]) => ({ symbol, name, chart: `${exchange}:${symbol}` }));
}

export const STOCKS: readonly Stock[] = [
  ...listed('NASDAQ', {
    AAPL: 'Apple',
    TSLA: 'Tesla',
    NVDA: 'Nvidia',
    MSFT: 'Microsoft',
    AMZN: 'Amazon',
    META: 'Meta',
    GOOGL: 'Alphabet',
    NFLX: 'Netflix',
    COIN: 'Coinbase',
    AMD: 'AMD',
    PLTR: 'Palantir',
  }),
  ...listed('NYSE', {
    JPM: 'JPMorgan',
    KO: 'Coca-Cola',
    DIS: 'Disney',
    NKE: 'Nike',
    WMT: 'Walmart',
    V: 'Visa',
    BA: 'Boeing',
    MCD: "McDonald's",
    IBM: 'IBM',
    GS: 'Goldman Sachs',
    UBER: 'Uber',
  }),
];
