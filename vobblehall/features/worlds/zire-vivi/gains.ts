/** Computes how changes to a theme park affect its daily income. */
import type { ParkCatalogItem } from '../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkItem, ParkView } from '../../../../records/worlds/zire-vivi/park.ts';
import { type PricedItem, parkDay, placedIn } from '../../../../records/worlds/zire-vivi/visitors.ts';
import { coins } from '../../../panel/coins.ts';

export function gainText(gain: number) {
  return `${gain < 0 ? '' : '+'}${coins(gain)}/day`;
}

type Park = Pick<ParkView, 'items' | 'fee'>;
type Catalogue = ReadonlyMap<string, ParkCatalogItem>;

/** Returns what one more object adds to the daily income. Can be negative, as each ride also needs scenery. */
export function gainsIn({ items, fee }: Park, byCode: Catalogue) {
  const placed: PricedItem[] = placedIn(items, byCode);
  const before = parkDay(placed, fee).per_day;
  return (item: ParkCatalogItem) =>
    parkDay([...placed, { item, price: null, reached: true }], fee).per_day - before;
}

export function isReached({ id }: ParkItem, { items }: Park, byCode: Catalogue) {
  return placedIn(items, byCode).some(({ standing, reached }) => standing.id === id && reached);
}

/** Returns what a ride or stall brings a day at some price, compared to being free. */
export function incomeOf({ id }: ParkItem, { items, fee }: Park, byCode: Catalogue) {
  const placed = placedIn(items, byCode);
  const incomeAt = (price: number) =>
    parkDay(
      placed.map((one) => (one.standing.id === id ? { ...one, price } : one)),
      fee,
    ).per_day;
  const free = incomeAt(0);
  return (price: number) => incomeAt(price) - free;
}
