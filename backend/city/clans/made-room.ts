/** AI players who have left a clan to make room for a player. They return after that player has left. */
import { clanLife } from '../../content/neighbours/manners.ts';
import type { Call } from '../../define.ts';

interface MadeRoom {
  id: number;
  clan: number;
  neighbour: string;
}

/**
 * AI players have one place in each clan to return to, however often players remove them. It keeps its row, as the
 * first to leave return first.
 */
export async function recordMadeRoom(
  call: Call,
  { clan, neighbour, player }: Omit<MadeRoom, 'id'> & { player: string },
) {
  const existing = await call.one`update made_room set player = ${player}
    where clan = ${clan} and neighbour = ${neighbour} returning id`;
  if (!existing) await call.insert('made_room', [{ clan, neighbour, player }]);
}

/** Places that players have left again, but only as many as the clan needs to fight. */
export function freedPlaces(call: Call) {
  return call.all<MadeRoom>`select id, clan, neighbour from (
      select made_room.*, row_number() over (partition by made_room.clan order by made_room.id)
        + (select count(*) from players where clan = made_room.clan) as members
      from made_room join players on players.id = player where players.clan is distinct from made_room.clan
    ) freed where members <= ${clanLife.joinsUpTo} order by id`;
}
