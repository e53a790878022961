/** Limited buildings: who has which, and taking one off its plot. */
import type { Edition } from '../../../records/wallet/limited-buildings.ts';
import { type Call, everyStart, type Player, recordPart } from '../../define.ts';
import type { BuiltPlot } from '../buildings.ts';
import { limitedBuildings } from '../economy/limited-buildings.ts';
import { empireOf } from '../empire.ts';
import { closeTill } from '../rents.ts';
import { takeDown } from '../take-down.ts';

export const limited = everyStart(async (call) => {
  await call.all`delete from limited_buildings`;
  await call.fill(
    'limited_buildings',
    limitedBuildings.map((building, sort) => ({ ...building, sort })),
  );
});

export const ownEditions = recordPart(async (call, { id }) => ({
  editions: await call.all<Edition>`select editions.id, code, serial, x, y,
      coalesce(rented_until > ${call.now}, false) as rented,
      array(select json_build_object('id', id, 'kind', kind) from edition_listings
        where edition = editions.id and closed_at is null order by kind) as listings
    from editions left join plots on edition = editions.id
    where editions.owner = ${id} order by code, serial`,
}));

/** Puts an edition into its owner's storage, after its rent was paid out. */
export async function store(call: Call, owner: Player, edition: number) {
  const plot = await call.one<BuiltPlot>`select * from plots where edition = ${edition}`;
  if (!plot) return;
  await closeTill(call, owner, plot, await empireOf(call, owner));
  await takeDown(call, plot);
}
