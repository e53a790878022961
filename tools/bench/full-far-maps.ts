import type { Call } from '../../backend/define.ts';
import { type FarMap, XLOTS, XMARK } from '../../records/worlds/far-maps/layout.ts';

const BUILDINGS: Record<FarMap, string[]> = {
  snow: ['chalet', 'lodge', 'mhotel'],
  neon: ['ntower', 'club', 'loft'],
};
const VEHICLES = ['snowmobile', 'heli', 'supercar', 'yacht'];

/** Fills all lots and sites, and adds twelve vehicles of each kind. */
export async function fillFarMaps({ all, one }: Call) {
  const owner = (await one<{ id: string }>`select id from players order by id limit 1`)?.id ?? '';
  await all`delete from far_places`;
  for (const map of ['snow', 'neon'] as const)
    for (const { slot, code = BUILDINGS[map][slot % 3] } of [...XLOTS, ...XMARK[map]])
      await all`insert into far_places (map, slot, code, owner, worth, at)
        values (${map}, ${slot}, ${code}, ${owner}, 0, now())`;
  for (const code of VEHICLES)
    await all`insert into korl_goods (player, code, at)
      select id, ${code}, now() from players order by id limit 12 on conflict do nothing`;
}
