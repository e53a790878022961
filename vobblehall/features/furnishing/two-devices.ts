/** A home is furnished on several devices: what one of them saves comes together with what another one hasn't saved yet. */
import type { InteriorView } from '../../../records/furnishing/home.ts';
import { askWhich, type Change, changedBy, changesBetween, disputed } from '../../map/sync/changes.ts';
import {
  type Content,
  firstPlace,
  type Held,
  hang,
  putDown,
  type RoomState,
  type Thing,
  thingsIn,
} from './room.ts';

/** The saved room with what its owner has changed here. That finds another place where something stands by now. */
function together(room: RoomState, saved: Content, changes: Change<Thing>[]): Content {
  const isOurs = changedBy(changes);
  const both: RoomState = {
    ...room,
    items: saved.items.filter(({ id }) => !isOurs(['items', id])),
    art: saved.art.filter(({ nft }) => !isOurs(['art', nft])),
    objs: saved.objs.filter(({ nft }) => !isOurs(['objs', nft])),
    wall: (isOurs(['look', 'wall']) ? room : saved).wall,
    floor: (isOurs(['look', 'floor']) ? room : saved).floor,
  };
  const put = (hold: Held, { gx: x, gy: y }: { gx: number; gy: number }) => {
    both.hold = hold;
    if (!putDown(both, { x, y })) putDown(both, firstPlace(both) ?? { x, y });
  };
  for (const piece of room.items) if (isOurs(['items', piece.id])) put({ piece }, piece);
  for (const object of room.objs) if (isOurs(['objs', object.nft])) put({ object }, object);
  for (const painting of room.art) {
    if (!isOurs(['art', painting.nft])) continue;
    const isTaken = both.art.some(({ wall, pos }) => wall === painting.wall && pos === painting.pos);
    if (isTaken) hang(both, painting);
    else both.art = [...both.art, painting];
  }
  return both;
}

/**
 * Takes in the room as it was saved last. Where its owner has changed the same on both devices, they choose; false when they
 * don't.
 */
export async function takeIn(room: RoomState, view: InteriorView) {
  const saved = thingsIn(view);
  // The answer to what was saved from here got lost.
  if (room.sent && !changesBetween(room.sent, saved).length) room.known = saved;
  if (!changesBetween(room.known, saved).length) {
    room.saved = view.saved;
    return true;
  }
  const changes = changesBetween(room.known, thingsIn(room));
  const twice = disputed(saved, changes);
  const question = 'You have furnished your home differently on another device.';
  const choice = twice.length ? await askWhich(question) : 'here';
  if (!choice) {
    room.leftOut = view.saved;
    return false;
  }
  const ours = choice === 'here' ? changes : changes.filter((change) => !twice.includes(change));
  const { items, art, objs, wall, floor } = together(room, view, ours);
  const { sel, selArt } = room;
  Object.assign(room, {
    ...{ items, art, objs, wall, floor, known: saved, sent: undefined, saved: view.saved },
    sel: items.find(({ id }) => id === sel?.id),
    selArt: [...art, ...objs].find(({ nft }) => nft === selArt?.nft),
  });
  room.dirty = changesBetween(saved, thingsIn(room)).length > 0;
  return true;
}

/** The same for a home that stands open, as often as it is heard of. Whoever hasn't chosen is asked again when they save. */
export async function keepUp(room: RoomState, view: InteriorView) {
  // What was sent from here is heard of, too.
  await room.saving;
  // Meanwhile, its owner may have taken up what the other device has put somewhere.
  if (room.hold) return;
  // An answer from before the last save would undo it.
  if (view.saved >= room.saved && view.saved !== room.leftOut) await takeIn(room, view);
}
