/** Some neighbours have built at the lakes already: whoever flies in finds houses to look into. */
import { costOfHouse, levelOfHouse } from '../../../records/houses/house-design.ts';
import { firstHouses } from '../../content/lakes/first-houses.ts';
import { once } from '../../define.ts';
import { neighboursOf } from '../neighbours/neighbours.ts';
import { giveLot } from './lots.ts';

export const lakeResidents = once(async (call) => {
  const neighbours = new Set((await neighboursOf(call)).map(({ id }) => id));
  const known = await call.all<{ id: string; level: number }>`select players.id, level
    from page.empire_board join players using (handle) order by value desc, handle`;
  const free = known.filter(({ id }) => neighbours.has(id));
  for (const { lot, design } of firstHouses) {
    const index = free.findIndex(({ level }) => level >= levelOfHouse(design));
    const [owner] = index < 0 ? [] : free.splice(index, 1);
    if (owner) await giveLot(call, owner.id, lot, { design, spent: costOfHouse(design) });
  }
});
