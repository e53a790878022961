import type { ItemLook } from '../../../../records/markets/offers.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { el } from '../../../shared/elements.ts';

/** Something that players bid on: its picture, its name and a line about it. */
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
