/** Stores the unsaved changes of a home on the device, as phones unload pages in the background. */
import { myKey } from '../../map/plots/identity.ts';
import { readUnsaved, unsavedStore } from '../../map/sync/unsaved-work.ts';
import type { Content, RoomState } from './room.ts';

/** Earlier versions didn't store `known` and `home`. */
type StoredRoom = Content & Pick<RoomState, 'item' | 'saved'> & Partial<Pick<RoomState, 'known' | 'home'>>;

const shelves = new WeakMap<RoomState, ReturnType<typeof unsavedStore<StoredRoom>>>();

/** Restores the unsaved changes of an earlier visit. Returns whether there were any. */
export function restoreRoom(room: RoomState) {
  const key = `korl-room ${myKey()} ${room.x},${room.y}`;
  // The plot may have a different home by now.
  const left = readUnsaved<StoredRoom>(key).find(
    ({ item, home = room.home }) => item === room.item && home === room.home,
  );
  shelves.set(room, unsavedStore(key, left));
  if (!left) return false;
  const { items, art, objs, wall, floor, saved, known = saved === room.saved ? room.known : [] } = left;
  Object.assign(room, { items, art, objs, wall, floor, saved, known, dirty: true });
  return true;
}

/**
 * Returns false if the device has no space left. Stores nothing while an item is held, so that it stays at its old
 * place.
 */
export function storeRoom(room: RoomState) {
  const shelf = shelves.get(room);
  if (!room.dirty) shelf?.clear();
  if (!shelf || !room.dirty || room.hold) return true;
  const { item, home, items, art, objs, wall, floor, saved, known } = room;
  return shelf.store({ item, home, items, art, objs, wall, floor, saved, known });
}
