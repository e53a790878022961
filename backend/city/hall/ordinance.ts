import { ORD, type OrdinanceCode } from '../../../records/ordinances.ts';
import { type Call, type Player, type Reading, rentBonus } from '../../define.ts';
import { ordinances } from '../economy/hall.ts';
import { tell } from './news.ts';

/** What an order changes; what isn't named stays as it is. */
export interface Effects {
  /** Added to the rent of every business. */
  rent?: number;
  /** How many plots further parks reach. */
  parkReach?: number;
  /** What is left of the smoke of factories. */
  smoke?: number;
  /** How likely fires and burglaries are still. */
  damage?: number;
  /** What land costs, as a share. */
  land?: number;
}

/** What the Mayor's latest order does to the whole city. */
export async function ordinanceOf(call: Reading): Promise<Effects> {
  const order = await call.one<{ code: OrdinanceCode }>`select code from ordinances order by id desc limit 1`;
  return order ? ordinances[order.code] : {};
}

export const ordinanceRent = rentBonus({ share: async (call) => (await ordinanceOf(call)).rent ?? 0 });

/** Puts an order into force. Without a Mayor's hand, the city's clerk signs in the Mayor's name. */
export async function sign(call: Call, code: OrdinanceCode, mayor: Player | null) {
  await call.fill('ordinances', [{ code, at: call.now, mayor: mayor?.id ?? null }]);
  const ordinance = ORD[code].title;
  if (mayor) await tell(call, 'ordinance', { player: mayor.handle, ordinance });
  else await tell(call, 'ordinanceByClerk', { ordinance });
}
