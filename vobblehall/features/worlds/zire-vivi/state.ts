import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { slot } from '../../../core/slot.ts';
import type { Layer } from '../../../map/frame/layers.ts';

export const ZIRE_VIVI = 3;

export const PARK = {
  /** The latest answer with the player's own changes. Null until it is loaded. */
  view: null as ParkView | null,
  /** The handle of its owner, or empty for the player's own park. */
  owner: '',
  /** Everything that can be built, in order. It doesn't change while the page is open. */
  cat: [] as ParkCatalogItem[],
  byCode: new Map<string, ParkCatalogItem>(),
  /** The code of what the player builds. */
  tool: null as string | null,
  /** The number of the selected object. */
  sel: null as number | null,
};

export function pkSelItem(): { item: ParkItem; entry: ParkCatalogItem } | null {
  const item = PARK.view?.items.find(({ id }) => id === PARK.sel);
  const entry = item && PARK.byCode.get(item.code);
  return item && entry ? { item, entry } : null;
}

/**
 * Called when something was built or removed, or when another park is shown. Invalidates everything that depends on it.
 */
export const parkChanged = slot(() => {});

/** Called when another park has been loaded. */
export const parkOpened = slot(() => {});

/** Drawn above the park at the end of each frame. */
export const overPark = slot<Layer>(() => {});
