/** The rooms of AI players. A building always shows the same one. */
import { homeN } from '../../../records/furnishing/home.ts';
import { freeWall, rooms } from '../../content/furnishing/rooms.ts';
import type { Reading } from '../../define.ts';

/** The paintings are for sale in the Studio. */
export async function neighboursRoom(call: Reading, { item, building }: { item: string; building: number }) {
  const side = homeN(item);
  const choice = rooms[side] ?? [];
  const room = choice[building % choice.length];
  if (!room) throw new Error(`No AI player's room is defined for ${item}`);
  const works = await call.all<{
    id: number;
    name: string;
    thumb: string;
  }>`select id, name, thumb from nft_works
    where city_price is not null and use = 'art' and hidden_at is null order by id`;
  const places = works.length ? (freeWall[side] ?? []) : [];
  const art = places.flatMap((pos, index) => {
    const work = works[(building + index) % works.length];
    return work ? { ...work, art: work.id, nft: -1 - index, serial: 0, wall: 1, pos } : [];
  });
  // These things don't exist in the database, so they get negative ids.
  return { ...room, items: room.items.map((piece, index) => ({ id: -1 - index, ...piece })), art };
}
