/** Supply deals end when a restaurant changes hands. */
import { type Building, type Call, ending } from '../../../define.ts';

function stop(call: Call, { building }: Building) {
  return call.all`delete from supply_deals where building = ${building}`;
}

export const supplyDeals = ending({ handOver: stop, end: stop });
