/** Keeps the room as its owner has furnished it. */
import type { FurniturePiece } from '../../../../records/furnishing/home.ts';
import { once, rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { askChoice } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { layoutOf, type RoomState } from '../room.ts';
import { keepRoom } from '../unsaved-room.ts';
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

/** Tells whether the room is kept. */
export async function save(room: RoomState): Promise<boolean> {
  const sent = contentOf(room);
  const { x: p_x, y: p_y, wall: p_wall, floor: p_floor } = room;
  try {
    const layout = { p_x, p_y, p_layout: layoutOf(room), p_wall, p_floor };
    room.saved = (await once('empire_interior_save', layout)).saved;
  } catch (error) {
    refuse(error);
    sfx('bear');
    if (String(error).includes('room_changed')) await catchUp(room).catch(() => {});
    return false;
  }
  // The owner may have gone on meanwhile.
  room.dirty = contentOf(room) !== sent;
  keepRoom(room);
  toast('🏠 Home saved');
  sfx('cash');
  return true;
}

export function contentOf(room: RoomState) {
  const { items, art, objs } = layoutOf(room);
  return JSON.stringify([items, art, objs, room.wall, room.floor]);
}

/** Takes out what has been sold or is shown elsewhere by now; the next save then goes over what was saved elsewhere. */
async function catchUp(room: RoomState) {
  const view = await rpc('empire_interior_view', { p_x: room.x, p_y: room.y });
  if (!view?.mine) return;
  await takeOutLost(room);
  room.saved = view.saved;
}

/** Takes out what its owner no longer has, or shows elsewhere. */
export async function takeOutLost(room: RoomState) {
  const [store, { owned }] = await Promise.all([rpc('empire_furn_mine'), rpc('empire_nft_mine')]);
  const isFree = ({ used }: Pick<FurniturePiece, 'used'>) =>
    !used || (used.x === room.x && used.y === room.y);
  const pieces = new Set(store.filter(isFree).map(({ id }) => id));
  const inHomes = owned.filter(({ garden }) => garden === null);
  const editions = new Set(inHomes.filter(isFree).map(({ id }) => id));
  Object.assign(room, {
    ...{ store, nfts: undefined },
    ...{ sel: undefined, selArt: undefined, hold: undefined },
    items: room.items.filter(({ id }) => pieces.has(id)),
    art: room.art.filter(({ nft }) => editions.has(nft)),
    objs: room.objs.filter(({ nft }) => editions.has(nft)),
  });
}

/** Asks whoever leaves a room that isn't saved. Tells whether it may be closed. */
export async function mayLeave(room: RoomState) {
  if (!room.dirty) return true;
  const choice = await askChoice({ title: 'Save your home first?', no: 'Stay' }, [
    { value: 'save', title: '💾 Save and leave' },
    { value: 'leave', title: 'Leave it as it was' },
  ]);
  if (choice !== 'leave') return choice === 'save' && save(room);
  room.dirty = false;
  keepRoom(room);
  return true;
}
