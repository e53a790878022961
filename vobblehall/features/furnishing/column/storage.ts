import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import type { RoomState } from '../room.ts';
import { holdItem } from './held-item.ts';
import type { Column } from './parts.ts';
import { furnitureTile } from './tile.ts';

export function showStorage(side: HTMLElement, { room, changed, open }: Column) {
  const free = inStorage(room);
  if (!free.length) {
    side.append(el('p', 'cnone', 'Nothing in storage. Buy furniture in the Store.'));
    v3Btn(side, '🛋️ Open the Store', () => open('shop'));
    return;
  }
  const grid = el('div', 'cqs citems');
  for (const { id, code } of free)
    furnitureTile(grid, room.catalogue.get(code), code, [], () => {
      holdItem(room, { piece: { id, code, r: 0 } });
      changed();
    });
  side.append(grid);
}

/** Returns furniture that is neither in this room, including unsaved changes, nor in another home. */
function inStorage({ store, items, hold, x, y }: RoomState) {
  const inRoom = new Set(items.map(({ id }) => id));
  if (hold && 'piece' in hold) inRoom.add(hold.piece.id);
  return store.filter(({ id, used }) => !inRoom.has(id) && (!used || (used.x === x && used.y === y)));
}
