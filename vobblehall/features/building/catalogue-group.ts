import type { CatalogItem, MeRecord } from '../../../records/city.ts';
import { tileGrid } from '../../panel/item-tile.ts';

/** Adds a group of buildings. Those that the player can't build yet say what they need. */
export function showGroup(
  body: HTMLElement,
  [title, subtitle]: readonly [title: string, subtitle: string],
  items: CatalogItem[],
  me: MeRecord | null,
  makeTile: (item: CatalogItem, me: MeRecord | null) => HTMLElement,
) {
  if (items.length) tileGrid(body, title, subtitle).append(...items.map((item) => makeTile(item, me)));
}
