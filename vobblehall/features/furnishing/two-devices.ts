/** A home is furnished on several devices: what one of them saves comes together with what another one hasn't saved yet. */
import type { InteriorView } from '../../../records/furnishing/home.ts';
import { isSound } from '../../../records/furnishing/layout.ts';
import { askWhich, type Change, changedBy, changesBetween, disputed } from '../../map/sync/changes.ts';
import { type Content, type RoomState, type Thing, thingsIn } from './room.ts';

/** The saved room with what its owner has changed here. */
function together(room: Content, saved: Content, changes: Change<Thing>[]): Content {
  const isOurs = changedBy(changes);
  const pick = <T>(ours: T[], theirs: T[], nameOf: (one: T) => [string, number]) => [
    ...theirs.filter((one) => !isOurs(nameOf(one))),
    ...ours.filter((one) => isOurs(nameOf(one))),
  ];
  return {
    items: pick(room.items, saved.items, ({ id }) => ['items', id]),
    art: pick(room.art, saved.art, ({ nft }) => ['art', nft]),
    objs: pick(room.objs, saved.objs, ({ nft }) => ['objs', nft]),
    wall: (isOurs(['look', 'wall']) ? room : saved).wall,
    floor: (isOurs(['look', 'floor']) ? room : saved).floor,
  };
}

/**
 * Takes in the room as it was saved last. Where it doesn't go together with what was changed here, its owner chooses; false
 * when they don't.
 */
export async function takeIn(room: RoomState, view: InteriorView) {
  const saved = thingsIn(view);
  if (!changesBetween(room.known, saved).length) {
    room.saved = view.saved;
    return true;
  }
  const changes = changesBetween(room.known, thingsIn(room));
  let both = together(room, view, changes);
  if (disputed(saved, changes).length || !isSound({ ...both, N: room.N }, room.catalogue)) {
    const choice = await askWhich('You have furnished your home differently on another device.');
    if (!choice) {
      room.leftOut = view.saved;
      return false;
    }
    both = choice === 'here' ? room : view;
  }
  const { items, art, objs, wall, floor } = both;
  const { sel, selArt } = room;
  Object.assign(room, {
    ...{ items, art, objs, wall, floor, known: saved, saved: view.saved },
    sel: items.find(({ id }) => id === sel?.id),
    selArt: [...art, ...objs].find(({ nft }) => nft === selArt?.nft),
  });
  room.dirty = changesBetween(saved, thingsIn(room)).length > 0;
  return true;
}

/** The same for a home that stands open, as often as it is heard of. Whoever hasn't chosen is asked again when they save. */
export async function keepUp(room: RoomState, view: InteriorView) {
  // An answer from before the last save would undo it.
  if (view.saved >= room.saved && view.saved !== room.leftOut) await takeIn(room, view);
}
