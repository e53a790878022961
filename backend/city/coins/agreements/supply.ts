/** Whoever gets a restaurant orders for themselves. */
import { type Building, type Call, ending } from '../../../define.ts';

function stop(call: Call, { building }: Building) {
  return call.all`delete from supply_deals where building = ${building}`;
}

export const supplyDeals = ending({ handOver: stop, end: stop });
