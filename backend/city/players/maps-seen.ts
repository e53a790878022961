import { type Call, measure, type Player } from '../../define.ts';

/** The city, the island, the Village, the theme park, the lakes, and the two far maps. */
const MAPS = 7;

export async function recordMap(call: Call, { id }: Player, world: number) {
  if (world < MAPS) await call.all`insert into maps_seen values (${id}, ${world}) on conflict do nothing`;
}

export const mapsSeen = measure({
  stateEvents: ['mapsSeen'],
  readProgress: (call, me) => call.one`select count(*) as "mapsSeen" from maps_seen where player = ${me.id}`,
  most: () => MAPS,
});
