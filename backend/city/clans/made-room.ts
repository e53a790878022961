/** Neighbours who are out of a clan because of a player. Once the player has gone, their place is theirs again. */
import type { Call } from '../../define.ts';

interface Place {
  id: number;
  clan: number;
  neighbour: string;
}

export function noteWhoMadeRoom(
  call: Call,
  { clan, neighbour, player }: Omit<Place, 'id'> & { player: string },
) {
  return call.fill('made_room', [{ clan, neighbour, player }]);
}

/** The places whose players have gone, while no neighbour has come back yet. */
export function freedPlaces(call: Call) {
  return call.all<Place>`select made_room.id, made_room.clan, neighbour
    from made_room join players on players.id = player
    where players.clan is distinct from made_room.clan order by made_room.id`;
}

/** Gives a player such a place, so that nobody else has to make room. */
export async function takeFreedPlace(call: Call, clan: number, player: string) {
  const [free] = (await freedPlaces(call)).filter((place) => place.clan === clan);
  if (free) await call.all`update made_room set player = ${player} where id = ${free.id}`;
  return Boolean(free);
}
