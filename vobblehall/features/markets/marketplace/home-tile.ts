import { cgTile } from '../../../panel/menu/menu.ts';

/** The way to the Marketplace on Home. */
export function showMarketTile(part: HTMLElement) {
  const tile = cgTile('mkt');
  tile?.classList.add('cgmk');
  if (tile) part.append(tile);
}
