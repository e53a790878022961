import { ORD, type OrdinanceCode } from '../../../records/ordinances.ts';
import { type Call, type Player, type Reading, rentBonus } from '../../define.ts';
import { ordinances } from '../economy/hall.ts';
import { addNews } from './news.ts';

export interface Effects {
  /** Added to the rent of every business. */
  rent?: number;
  /** Additional plots that parks reach. */
  parkReach?: number;
  /** A factor on pollution. */
  smoke?: number;
  /** A factor on the chance of fires and burglaries. */
  damage?: number;
  /** A factor on the price of land. */
  land?: number;
}

export async function ordinanceOf(call: Reading): Promise<Effects> {
  const ordinance = await call.one<{
    code: OrdinanceCode;
  }>`select code from ordinances order by id desc limit 1`;
  return ordinance ? ordinances[ordinance.code] : {};
}

export const ordinanceRent = rentBonus({ share: async (call) => (await ordinanceOf(call)).rent ?? 0 });

/** Without a decision by the Mayor, the city's clerk signs the ordinance. */
export async function sign(call: Call, code: OrdinanceCode, mayor: Player | null) {
  await call.insert('ordinances', [{ code, at: call.now, mayor: mayor?.id ?? null }]);
  const ordinance = ORD[code].title;
  if (mayor) await addNews(call, 'ordinance', { player: mayor.handle, ordinance });
  else await addNews(call, 'ordinanceByClerk', { ordinance });
}
