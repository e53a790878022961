/** What its owner has changed in a home stays on the device until it is saved: phones drop pages in the background. */
import { myKey } from '../../map/plots/identity.ts';
import { allKept, shelfFor } from '../../map/sync/unsaved-work.ts';
import type { RoomState } from './room.ts';

type Left = Pick<RoomState, 'item' | 'items' | 'art' | 'objs' | 'wall' | 'floor' | 'saved'>;

const shelves = new WeakMap<RoomState, ReturnType<typeof shelfFor<Left>>>();

/** Shows a room as it was left, and tells whether there was something to go on with. */
export function takeUpRoom(room: RoomState) {
  const key = `korl-room ${myKey()} ${room.x},${room.y}`;
  const [left] = allKept<Left>(key);
  shelves.set(room, shelfFor(key, left));
  // Another home may stand there by now.
  if (left?.item !== room.item) return false;
  const { items, art, objs, wall, floor, saved } = left;
  Object.assign(room, { items, art, objs, wall, floor, saved, dirty: true });
  return true;
}

/** Tells whether the device had room for it. What is in the owner's hand stays where it was. */
export function keepRoom(room: RoomState) {
  const shelf = shelves.get(room);
  if (!room.dirty) shelf?.clear();
  if (!shelf || !room.dirty || room.hold) return true;
  const { item, items, art, objs, wall, floor, saved } = room;
  return shelf.keep({ item, items, art, objs, wall, floor, saved });
}
