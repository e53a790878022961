import { keepPrices } from '../city/stock-exchange/prices.ts';
import type { ContextJob, ServerContext } from '../define.ts';
import type { testCity } from './city.ts';

type City = ReturnType<typeof testCity>;

/** Runs background jobs. */
export async function runJobs({ settings, atomic }: City, ...jobs: ContextJob[]) {
  const context = { settings: { ...settings, stockPrices: '' }, atomic } as unknown as ServerContext;
  for (const job of jobs) await job.runWithContext(context);
}

export function setPrice(city: City, symbol: string, price: number) {
  return city.atomic((call) => keepPrices(call, [{ symbol, price }]));
}

export function rowsOf<Row>(city: City, view: string) {
  return city.atomic((call) => call.all<Row>([`select * from page.${view}`] as never));
}
