import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import type { Layer } from '../../../map/frame/layers.ts';
import { ZEZO } from '../../../map/state.ts';

export const ZIRE_VIVI = 3;

/** The theme park on screen. */
export const PARK = {
  /** As the server last told of it, with what the player has built since; null until then. */
  view: null as ParkView | null,
  /** Whose it is; the player's own without a name. */
  owner: '',
  /** Everything that can be built, in its order. It stays the same while the page is open. */
  cat: [] as ParkCatalogItem[],
  byCode: new Map<string, ParkCatalogItem>(),
  /** The code of what the player builds. */
  tool: null as string | null,
  /** The number of what the player has selected. */
  sel: null as number | null,
};

/** Before their first rent, players have no park. */
export function hasPark() {
  return verified() && ZEZO.me?.earned !== 0;
}

export function pkSelItem(): { item: ParkItem; entry: ParkCatalogItem } | null {
  const item = PARK.view?.items.find(({ id }) => id === PARK.sel);
  const entry = item && PARK.byCode.get(item.code);
  return item && entry ? { item, entry } : null;
}

/** Something else stands in the park, or it is another one: whatever was made from it is made anew. */
export const parkChanged = slot(() => {});

/** Another park is on screen, and has been read. */
export const parkOpened = slot(() => {});

/** What the player builds with, drawn over the park at the end of each frame. */
export const overPark = slot<Layer>(() => {});
