import type { ParkCatalogItem, ParkKind } from '../../../records/worlds/zire-vivi/catalogue.ts';

/** An item without its position in the build panel. */
export type ParkItemDetails = Omit<ParkCatalogItem, 'sort'>;

type Words = [code: string, icon: string, name: string, about: string];

export function item(
  kind: ParkKind,
  [w, h]: [w: number, h: number],
  coins: number,
  fun: number | null,
  [code, icon, name, about]: Words,
): ParkItemDetails {
  return { code, kind, icon, name, about, w, h, coins, korl: null, fun, need: null };
}
