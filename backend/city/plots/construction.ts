/** Construction. Until it's done, a building earns nothing, doesn't affect others, and can't be changed. */
import { type BuildJob, buildMinutes } from '../../../records/building-time.ts';
import { upgradeCost } from '../../../records/buildings.ts';
import type { CatalogItem } from '../../../records/city.ts';
import type { Call } from '../../define.ts';
import type { Point } from './ground.ts';

/** Null if the last construction took no time. */
export interface Construction {
  works: BuildJob['kind'] | null;
  works_from: Date | null;
  ready_at: Date | null;
}

export const NO_CONSTRUCTION: Construction = { works: null, works_from: null, ready_at: null };

export function constructionFor(works: BuildJob['kind'], cost: number, now: Date): Construction {
  const minutes = buildMinutes(cost);
  if (!minutes) return NO_CONSTRUCTION;
  return { works, works_from: now, ready_at: new Date(now.getTime() + 60_000 * minutes) };
}

export function isOpen({ ready_at }: Construction, now: Date) {
  return !ready_at || ready_at <= now;
}

/** Begins to upgrade a shop, by one level or up to `target`. */
export async function startUpgrade(
  call: Call,
  { x, y, upg }: Point & { upg: number },
  item: CatalogItem,
  target = upg + 1,
) {
  const { works, works_from, ready_at } = constructionFor(
    'upgrade',
    upgradeCost(item, upg, target),
    call.now,
  );
  await call.all`update plots set upg = ${target}, works = ${works}, works_from = ${works_from}, ready_at = ${ready_at}
    where x = ${x} and y = ${y}`;
}
