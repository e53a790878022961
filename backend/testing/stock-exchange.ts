import { HOUR } from '../../records/time.ts';
import { tradingHours } from '../city/stock-exchange/hours.ts';
import type { testCity } from './city.ts';

/** Advances the clock to some hours after New York's next opening bell. */
export async function waitForBell(city: ReturnType<typeof testCity>, hours: number) {
  const wait = await city.atomic(
    async (call) => (await tradingHours(call)).next.getTime() - call.now.getTime(),
  );
  city.wait(wait / HOUR + hours);
}
