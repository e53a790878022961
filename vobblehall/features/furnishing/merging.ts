/** Merges what an owner changes in a home on several devices. */
import type { InteriorView } from '../../../records/furnishing/home.ts';
import { askWhich, type Change, changedBy, changesBetween, findConflicts } from '../../map/sync/changes.ts';
import {
  type Content,
  firstPlace,
  type Held,
  hang,
  placeHeld,
  type RoomState,
  type Thing,
  thingsIn,
} from './room.ts';

/** Applies the unsaved changes to the saved room. Moves items whose place is taken by now. */
function applyChanges(room: RoomState, saved: Content, changes: Change<Thing>[]): Content {
  const isOurs = changedBy(changes);
  const both: RoomState = {
    ...room,
    items: saved.items.filter(({ id }) => !isOurs(['items', id])),
    art: saved.art.filter(({ nft }) => !isOurs(['art', nft])),
    objs: saved.objs.filter(({ nft }) => !isOurs(['objs', nft])),
    wall: (isOurs(['look', 'wall']) ? room : saved).wall,
    floor: (isOurs(['look', 'floor']) ? room : saved).floor,
  };
  const placeItem = (hold: Held, { gx: x, gy: y }: { gx: number; gy: number }) => {
    both.hold = hold;
    if (!placeHeld(both, { x, y })) placeHeld(both, firstPlace(both) ?? { x, y });
  };
  for (const piece of room.items) if (isOurs(['items', piece.id])) placeItem({ piece }, piece);
  for (const object of room.objs) if (isOurs(['objs', object.nft])) placeItem({ object }, object);
  for (const painting of room.art) {
    if (!isOurs(['art', painting.nft])) continue;
    const isTaken = both.art.some(({ wall, pos }) => wall === painting.wall && pos === painting.pos);
    if (isTaken) hang(both, painting);
    else both.art = [...both.art, painting];
  }
  return both;
}

/**
 * Merges the last saved version into the room. If the owner has changed the same items on both devices, asks which to
 * keep. Returns false if they don't choose.
 */
export async function mergeSaved(room: RoomState, view: InteriorView) {
  const saved = thingsIn(view);
  // This is our own save, whose response got lost.
  if (room.sent && !changesBetween(room.sent, saved).length) room.known = saved;
  if (!changesBetween(room.known, saved).length) {
    room.saved = view.saved;
    return true;
  }
  const changes = changesBetween(room.known, thingsIn(room));
  const twice = findConflicts(saved, changes);
  const question = 'You have furnished your home differently on another device.';
  const choice = twice.length ? await askWhich(question) : 'here';
  if (!choice) {
    room.unresolvedVersion = view.saved;
    return false;
  }
  const ownChanges = choice === 'here' ? changes : changes.filter((change) => !twice.includes(change));
  const { items, art, objs, wall, floor } = applyChanges(room, view, ownChanges);
  const { sel, selArt } = room;
  Object.assign(room, {
    ...{ items, art, objs, wall, floor, known: saved, sent: undefined, saved: view.saved },
    sel: items.find(({ id }) => id === sel?.id),
    selArt: [...art, ...objs].find(({ nft }) => nft === selArt?.nft),
  });
  room.dirty = changesBetween(saved, thingsIn(room)).length > 0;
  return true;
}

/**
 * Merges changes from elsewhere while the home is open. After an unanswered question, asks again only when the owner
 * saves.
 */
export async function mergeUpdate(room: RoomState, view: InteriorView) {
  // The change may be our own save.
  await room.saving;
  // The owner may have picked up an item in the meantime, which the merge would put back.
  if (room.hold) return;
  // A version from before the last save would undo it.
  if (view.saved >= room.saved && view.saved !== room.unresolvedVersion) await mergeSaved(room, view);
}
