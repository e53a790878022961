/** What its owner has changed in a home stays on the device until it is saved: phones drop pages in the background. */
import { myKey } from '../../map/plots/identity.ts';
import { allKept, shelfFor } from '../../map/sync/unsaved-work.ts';
import type { Content, RoomState } from './room.ts';

/** Earlier versions didn't keep what was known, nor of which home. */
type Left = Content & Pick<RoomState, 'item' | 'saved'> & Partial<Pick<RoomState, 'known' | 'home'>>;

const shelves = new WeakMap<RoomState, ReturnType<typeof shelfFor<Left>>>();

/** Shows a room as it was left, and tells whether there was something to go on with. */
export function takeUpRoom(room: RoomState) {
  const key = `korl-room ${myKey()} ${room.x},${room.y}`;
  // Another home may stand there by now.
  const left = allKept<Left>(key).find(
    ({ item, home = room.home }) => item === room.item && home === room.home,
  );
  shelves.set(room, shelfFor(key, left));
  if (!left) return false;
  const { items, art, objs, wall, floor, saved, known = saved === room.saved ? room.known : [] } = left;
  Object.assign(room, { items, art, objs, wall, floor, saved, known, dirty: true });
  return true;
}

/** Tells whether the device had room for it. What is in the owner's hand stays where it was. */
export function keepRoom(room: RoomState) {
  const shelf = shelves.get(room);
  if (!room.dirty) shelf?.clear();
  if (!shelf || !room.dirty || room.hold) return true;
  const { item, home, items, art, objs, wall, floor, saved, known } = room;
  return shelf.keep({ item, home, items, art, objs, wall, floor, saved, known });
}
