import { VILLAGES, vLot } from '../../../records/worlds/village/layout.ts';
import { foods } from '../../content/village/foods.ts';
import type { Call } from '../../define.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';

interface Garden {
  /** The number of the home. */
  id: number;
  owner: string;
}

/** Sends one notice when all beds of a crop are ripe. */
export async function notifyWhenRipe(call: Call, { id, owner }: Garden, crop: string) {
  const about = `${crop} at village home ${id}`;
  await withdrawNotices(call, about);
  const growing = await call.one<{ last: Date | null }>`select max(ready_at) as last from garden_beds
    where home = ${id} and crop = ${crop} and ready_at > ${call.now}`;
  const food = foods.find(({ code }) => code === crop);
  const village = VILLAGES[(vLot(id)?.village ?? 1) - 1];
  if (!growing?.last || !food || !village) return;
  const text = `${food.icon} ${food.name} · all ripe in your garden in ${village.name}`;
  await inform(call, [owner], { about, text, screen: 'village', world: 2, at: growing.last });
}

/** Crops stay with a home, so a new owner gets the notices about them. */
export async function notifyOfBeds(call: Call, garden: Garden) {
  const crops = await call.all<{
    crop: string;
  }>`select distinct crop from garden_beds where home = ${garden.id}`;
  for (const { crop } of crops) await notifyWhenRipe(call, garden, crop);
}
