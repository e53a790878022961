import type { Edition } from '../../../records/wallet/limited-buildings.ts';
import { type Call, everyStart, recordPart } from '../../define.ts';
import { limitedBuildings } from '../economy/limited-buildings.ts';
import type { BuiltPlot } from '../plots/buildings.ts';
import { takeDown } from '../plots/take-down.ts';

export const limited = everyStart(async (call) => {
  await call.all`delete from limited_buildings`;
  await call.insert(
    'limited_buildings',
    limitedBuildings.map((building, sort) => ({ ...building, sort })),
  );
});

export const ownEditions = recordPart(async (call, { id }) => {
  type Row = Omit<Edition, 'rented'> & { rented_until: Date | null };
  const editions = await call.all<Row>`select editions.id, code, serial, x, y, rented_until,
      array(select json_build_object('id', id, 'kind', kind) from edition_listings
        where edition = editions.id and closed_at is null order by kind) as listings
    from editions left join plots on edition = editions.id
    where editions.owner = ${id} order by code, serial`;
  const isRented = (until: Date | null) => until !== null && until > call.now;
  return {
    editions: editions.map(({ rented_until, ...own }) => ({ ...own, rented: isRented(rented_until) })),
  };
});

/** Puts an edition into its owner's storage. */
export async function store(call: Call, edition: number) {
  const plot = await call.one<BuiltPlot>`select * from plots where edition = ${edition}`;
  if (plot) await takeDown(call, plot);
}
