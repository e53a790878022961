/** Taking a building away for good: sold to the city, cleared as a ruin, replaced, put into storage. */
import type { Call } from '../define.ts';
import { type BuiltPlot, clear, footprint } from './buildings.ts';
import { endInsurance } from './contracts/insurance.ts';
import { endMortgage } from './contracts/mortgages.ts';
import { endParts } from './contracts/parts.ts';

/** What ends with a building. Each is told while it still stands. */
const endings: ((call: Call, building: BuiltPlot) => Promise<unknown>)[] = [
  endMortgage,
  endParts,
  endInsurance,
];

export async function takeDown(call: Call, building: BuiltPlot) {
  for (const end of endings) await end(call, building);
  await clear(call, footprint(building));
}
