import type { ItemLook } from '../../../../records/markets/offers.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { el } from '../../../shared/elements.ts';

/** Returns a row with an item's picture, name and details. Callers append buttons. */
export function aucItem({ name, sub, ...look }: Partial<ItemLook>) {
  const row = el('div', 'cdeal');
  row.append(pictureOf(look), el('b', null, name || 'Item'), el('small', null, sub));
  return row;
}

function pictureOf({ thumb, spr, icon }: Partial<ItemLook>) {
  if (spr) return itemIcon(spr);
  if (!thumb) return el('i', null, icon || '📦');
  const picture = el('img');
  Object.assign(picture, { src: thumb, alt: '', loading: 'lazy' });
  return picture;
}
