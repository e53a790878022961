import { cgTile } from '../../../panel/menu/menu.ts';

/** Adds the button to the Marketplace on Home. */
export function showMarketTile(part: HTMLElement) {
  const tile = cgTile('mkt');
  tile?.classList.add('cgmk');
  if (tile) part.append(tile);
}
