import { type FurnitureRow, VAULT_GROUP } from '../../../../records/furnishing/furniture.ts';
import { el } from '../../../shared/elements.ts';
import { pieceIcon } from '../../markets/storage/piece.ts';

export function furnitureTile(
  grid: HTMLElement,
  row: FurnitureRow | undefined,
  code: string,
  lines: HTMLElement[],
  press: (tile: HTMLButtonElement) => unknown,
) {
  const tile = el('button', 'citem');
  tile.type = 'button';
  tile.append(pieceIcon(code, row?.cat === VAULT_GROUP), el('b', null, row?.name ?? code), ...lines);
  tile.onclick = () => void press(tile);
  grid.append(tile);
  return tile;
}
