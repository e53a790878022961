import { type StoredItem, vaultPicture } from '../../../../records/markets/storage.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { el } from '../../../shared/elements.ts';

/** Shows furniture as tiles. `press` selects or deselects a piece. */
export function pieceGrid(
  body: HTMLElement,
  items: StoredItem[],
  chosen: ReadonlySet<number>,
  press?: (item: StoredItem) => void,
) {
  const grid = el('div', 'cqs citems');
  for (const item of items) {
    const tile = el('button', 'citem sti');
    tile.type = 'button';
    tile.classList.toggle('on', chosen.has(item.id));
    tile.ariaPressed = press && item.free ? String(chosen.has(item.id)) : null;
    tile.append(pieceIcon(item.code, item.vault), el('b', null, item.name));
    if (!item.free) tile.append(el('small', null, item.home ? 'in a room' : 'being sold'));
    tile.disabled = !press || !item.free;
    tile.onclick = () => press?.(item);
    grid.append(tile);
  }
  body.append(grid);
}

export function pieceIcon(code: string, isFromVault: boolean) {
  return isFromVault ? vaultImage(code) : itemIcon(`fu_${code}_0`);
}

/** Loads lazily, as only a few pictures are visible at once. */
export function vaultImage(code: string, name = '') {
  const picture = el('img', 'cvx');
  Object.assign(picture, { loading: 'lazy', src: vaultPicture(code), alt: name, width: 360, height: 360 });
  return picture;
}
