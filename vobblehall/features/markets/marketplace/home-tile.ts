import type { MeRecord } from '../../../../records/city.ts';
import { cgTile } from '../../../panel/menu/menu.ts';

/** The way to the Marketplace on Home, once the player owns something: newcomers have a first shop to build. */
export function showMarketTile(part: HTMLElement, { tiles }: MeRecord) {
  const tile = tiles ? cgTile('mkt') : undefined;
  tile?.classList.add('cgmk');
  if (tile) part.append(tile);
}
