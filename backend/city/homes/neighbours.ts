/** How neighbours live: whoever looks in finds the same room every time. */
import { homeN } from '../../../records/homes/home.ts';
import { rooms } from '../../content/homes/rooms.ts';

export function neighboursRoom({ item, building }: { item: string; building: number }) {
  const choice = rooms[homeN(item)] ?? [];
  const room = choice[building % choice.length];
  if (!room) throw new Error(`Neighbours have no room for a ${item}`);
  // Nothing of it has a number in the city, as nobody can buy it.
  return { ...room, items: room.items.map((piece, index) => ({ id: -1 - index, ...piece })) };
}
