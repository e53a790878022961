/** AI players who live at the lakes from the start, so that visitors have houses to look at. */
import { costOfHouse, levelOfHouse } from '../../../records/houses/house-design.ts';
import { firstHouses } from '../../content/lakes/first-houses.ts';
import { once } from '../../define.ts';
import { isReserved } from '../coins/reservations.ts';
import { diceOf } from '../founding/dice.ts';
import { aiPlayersOf } from '../neighbours/neighbours.ts';
import { giveLot, ownedLots, reservationKey } from './lots.ts';

/** Updates the houses of AI players who already live there. Skips lots that belong to others or are being bought. */
export const lakeNeighbours = once(async (call) => {
  const dice = diceOf(call);
  const aiPlayers = await aiPlayersOf(call);
  const owned = await ownedLots(call);
  const ranking = await call.all<{
    id: string;
    handle: string;
    level: number;
  }>`select players.id, handle, level
    from empires join players using (handle) order by value desc, handle`;
  const free = ranking.filter(
    ({ id, handle }) =>
      aiPlayers.some((aiPlayer) => aiPlayer.id === id) && !owned.some(({ owner }) => owner === handle),
  );
  for (const { lot, design, night } of firstHouses) {
    const spent = costOfHouse(design);
    const owner = owned.find(({ id }) => id === lot)?.owner;
    if (aiPlayers.some(({ handle }) => handle === owner))
      await call.all`update lake_lots set design = ${JSON.stringify(design)}, spent = ${spent}, changed_at = ${call.now}
        where id = ${lot}`;
    if (owner || (await isReserved(call, reservationKey(lot)))) continue;
    const index = free.findIndex(({ level }) => level >= levelOfHouse(design));
    const [builder] = index < 0 ? [] : free.splice(index, 1);
    if (!builder) continue;
    await giveLot(call, builder.id, lot, { design, spent });
    await call.all`update lake_lots set night = ${night}, likes = ${3 + Math.floor(9 * dice())} where id = ${lot}`;
  }
});
