import type { MeRecord } from '../../../../records/city.ts';
import { cgTile } from '../../../panel/menu/menu.ts';

/** Shows the Marketplace on Home once the player owns a plot. */
export function showMarketTile(part: HTMLElement, { tiles }: MeRecord) {
  const tile = tiles ? cgTile('mkt') : undefined;
  tile?.classList.add('cgmk');
  if (tile) part.append(tile);
}
