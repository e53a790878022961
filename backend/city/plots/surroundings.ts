import { ISLAND } from '../../../records/plots.ts';
import { type Building, surroundingsOf } from '../../../records/surroundings.ts';
import type { Player, Reading } from '../../define.ts';
import { catalogue, itemByCode } from '../economy/catalogue.ts';
import { ordinanceOf } from '../hall/ordinance.ts';
import type { Point } from './ground.ts';

/** The greatest distance at which two buildings affect each other, in plots. */
const MAX_DISTANCE = Math.max(...catalogue.map(({ radius, size }) => radius + size - 1)) + 2;

/** Finds all working buildings that affect these plots, and some that don't. Only marks members of `clan`. */
export async function buildingsAround(
  call: Reading,
  points: Point[],
  clan: number | null = null,
): Promise<Building[]> {
  // Two queries, as the area from the town to Zare Vurez would contain the whole city.
  const far = points.filter(({ x }) => x >= ISLAND);
  if (far.length && far.length < points.length) {
    const near = points.filter(({ x }) => x < ISLAND);
    return [...(await buildingsAround(call, near, clan)), ...(await buildingsAround(call, far, clan))];
  }
  if (!points.length) return [];
  const columns = points.map(({ x }) => x);
  const rows = points.map(({ y }) => y);
  const found = await call.all<Point & { code: string; owner: string; ready_at: Date | null }>`
    select x, y, item as code, owner, ready_at from plots
    where x between ${Math.min(...columns) - MAX_DISTANCE} and ${Math.max(...columns) + MAX_DISTANCE}
      and y between ${Math.min(...rows) - MAX_DISTANCE} and ${Math.max(...rows) + MAX_DISTANCE}
      and item is not null and damaged_at is null`;
  const members = clan ? await call.all<{ id: string }>`select id from players where clan = ${clan}` : [];
  const clanmates = new Set(members.map(({ id }) => id));
  return found.flatMap(({ x, y, code, owner, ready_at }) => {
    const item = itemByCode.get(code);
    const isOpen = !ready_at || ready_at <= call.now;
    return item && isOpen ? [{ x, y, item, owner, clan: clanmates.has(owner) ? clan : null }] : [];
  });
}

/** Returns a function for a building's surroundings, including the effects of the Mayor's ordinance. */
export async function surroundingsFor(call: Reading, { id: owner, clan }: Player, own: Point[]) {
  const buildings = await buildingsAround(call, own, clan);
  const ordinance = await ordinanceOf(call);
  return (building: Pick<Building, 'x' | 'y' | 'item'>) =>
    surroundingsOf({ ...building, owner, clan }, buildings, ordinance);
}
