/** Neighbours who are out of a clan because of a player. Once the player has gone, their place is theirs again. */
import { clanLife } from '../../content/neighbours/manners.ts';
import type { Call } from '../../define.ts';

interface Place {
  id: number;
  clan: number;
  neighbour: string;
}

/** Each neighbour has one place in a clan to come back to, however often players send them away. */
export async function noteWhoMadeRoom(
  call: Call,
  { clan, neighbour, player }: Omit<Place, 'id'> & { player: string },
) {
  await call.all`delete from made_room where clan = ${clan} and neighbour = ${neighbour}`;
  await call.fill('made_room', [{ clan, neighbour, player }]);
}

/** The places whose players have gone, as many as a clan lacks to fight. */
export function freedPlaces(call: Call) {
  return call.all<Place>`select id, clan, neighbour from (
      select made_room.*, row_number() over (partition by made_room.clan order by made_room.id)
        + (select count(*) from players where clan = made_room.clan) as members
      from made_room join players on players.id = player where players.clan is distinct from made_room.clan
    ) freed where members <= ${clanLife.joinsUpTo} order by id`;
}
