import type { FurniturePiece } from '../../../../records/furnishing/home.ts';
import { once, rpc } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { changesBetween } from '../../../map/sync/changes.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { askChoice } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { mergeSaved } from '../merging.ts';
import { layoutOf, type RoomState, thingsIn } from '../room.ts';
import { storeRoom } from '../unsaved-room.ts';
import type { Column } from './parts.ts';

export function saveBar(side: HTMLElement, { room, changed }: Column) {
  const foot = el('footer', room.dirty ? 'unsaved' : null);
  const [text, look] = room.dirty ? ['💾 Save home', ''] : ['✓ Saved', 'ghost'];
  v3Btn(
    foot,
    text,
    async (button) => {
      button.disabled = true;
      await save(room);
      changed();
    },
    look,
  );
  side.append(foot);
}

export function save(room: RoomState) {
  room.saving = send(room);
  return room.saving;
}

async function send(room: RoomState): Promise<boolean> {
  const sent = thingsIn(room);
  room.sent = sent;
  const { x: p_x, y: p_y, wall: p_wall, floor: p_floor } = room;
  try {
    const layout = { p_x, p_y, p_layout: layoutOf(room), p_wall, p_floor };
    room.saved = (await once('empire_interior_save', layout)).saved;
  } catch (error) {
    const refusal = textOf(error);
    const mayBeElsewhere = refusal === 'not_home' || refusal === 'room_changed';
    if (mayBeElsewhere && (await follow(room).catch(() => false))) return send(room);
    const saved = refusal === 'room_changed' && (await findNewerVersion(room).catch(() => null));
    if (saved) {
      const isTaken = await mergeSaved(room, saved);
      if (isTaken && room.dirty) return send(room);
      storeRoom(room);
      return isTaken;
    }
    refuse(error);
    sfx('bear');
    return false;
  }
  // The owner may have made changes in the meantime.
  room.known = sent;
  room.dirty = changesBetween(sent, thingsIn(room)).length > 0;
  storeRoom(room);
  toast('🏠 Home saved');
  sfx('cash');
  return true;
}

/** Finds the house by the furniture that was in it, as another device may have moved it to another plot. */
async function follow(room: RoomState) {
  const isFromHere = ({ id }: FurniturePiece) =>
    room.known.some(([list, name]) => list === 'items' && name === id);
  const place = (await rpc('empire_furn_mine')).find(isFromHere)?.used;
  if (!place || (place.x === room.x && place.y === room.y)) return false;
  const view = await rpc('empire_interior_view', { p_x: place.x, p_y: place.y });
  // If the home was sold, its furniture may be in a different one.
  if (view?.home !== room.home) return false;
  Object.assign(room, place);
  return true;
}

/** Removes lost items. Returns the room if another device has saved it since, else null. */
async function findNewerVersion(room: RoomState) {
  const view = await rpc('empire_interior_view', { p_x: room.x, p_y: room.y });
  if (view?.home !== room.home) return null;
  await removeLostItems(room);
  return view.mine && view.saved !== room.saved ? view : null;
}

/** Removes items that the owner no longer has, or that are now shown elsewhere. */
export async function removeLostItems(room: RoomState) {
  const [store, { owned }] = await Promise.all([rpc('empire_furn_mine'), rpc('empire_nft_mine')]);
  const isFree = ({ used }: Pick<FurniturePiece, 'used'>) =>
    !used || (used.x === room.x && used.y === room.y);
  const pieces = new Set(store.filter(isFree).map(({ id }) => id));
  const inHomes = owned.filter(({ garden }) => garden === null);
  const editions = new Set(inHomes.filter(isFree).map(({ id }) => id));
  const { sel, selArt, hold } = room;
  const isHeld = hold && ('piece' in hold ? pieces.has(hold.piece.id) : editions.has(hold.object.nft));
  Object.assign(room, {
    ...{ store, nfts: undefined },
    sel: sel && pieces.has(sel.id) ? sel : undefined,
    selArt: selArt && editions.has(selArt.nft) ? selArt : undefined,
    hold: isHeld ? hold : undefined,
    items: room.items.filter(({ id }) => pieces.has(id)),
    art: room.art.filter(({ nft }) => editions.has(nft)),
    objs: room.objs.filter(({ nft }) => editions.has(nft)),
  });
}

/** Asks whether to save changes before leaving a room. Returns whether it may be closed. */
export async function confirmLeaving(room: RoomState) {
  if (!room.dirty) return true;
  const choice = await askChoice({ title: 'Save your home first?', no: 'Stay' }, [
    { value: 'save', title: '💾 Save and leave' },
    { value: 'leave', title: 'Leave it as it was' },
  ]);
  if (choice !== 'leave') return choice === 'save' && save(room);
  room.dirty = false;
  storeRoom(room);
  return true;
}
