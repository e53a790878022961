import { keepPrices } from '../city/stock-exchange/prices.ts';
import type { Round, ServerContext } from '../define.ts';
import type { testCity } from './city.ts';

type City = ReturnType<typeof testCity>;

/** Lets the city do by itself what has become due. */
export async function goRounds({ settings, atomic }: City, ...rounds: Round[]) {
  const context = { settings: { ...settings, stockPrices: '' }, atomic } as unknown as ServerContext;
  for (const round of rounds) await round.go(context);
}

/** The market says what something costs from now on. */
export function setPrice(city: City, symbol: string, price: number) {
  return city.atomic((call) => keepPrices(call, [{ symbol, price }]));
}

/** The rows of a view, as the page reads them. */
export function rowsOf<Row>(city: City, view: string) {
  return city.atomic((call) => call.all<Row>([`select * from page.${view}`] as never));
}
