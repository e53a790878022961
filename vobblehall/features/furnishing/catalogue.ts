import type { FurnitureCatalogue, FurnitureRow } from '../../../records/furnishing/furniture.ts';
import { DAY } from '../../../records/time.ts';
import { get } from '../../core/backend.ts';
import { ls, lss } from '../../shared/device.ts';
import { memoize } from '../../shared/memoize.ts';

const KEY = 'korl-furn2';

interface StoredCatalogue {
  at: number;
  cat: Record<string, FurnitureRow>;
}

/** All furniture by code. Cached on the device for a day. After a failure, the next call tries again. */
export const furnCat = memoize(async (): Promise<FurnitureCatalogue> => {
  const cached = ls<StoredCatalogue | null>(KEY, null);
  if (cached?.cat && Date.now() - cached.at < DAY) return new Map(Object.entries(cached.cat));
  const rows = await get<FurnitureRow[]>('empire_furniture?select=*&order=sort');
  const catalogue = new Map(rows.map((row) => [row.code, row]));
  lss(KEY, { at: Date.now(), cat: Object.fromEntries(catalogue) } satisfies StoredCatalogue);
  return catalogue;
}, DAY);
