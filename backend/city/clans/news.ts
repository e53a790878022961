import type { Call } from '../../define.ts';

/** Lines per clan. Its page shows fewer. */
const MAX_LINES = 50;

/** Does nothing if the clan has ended. */
export function logForClan(call: Call, clan: number | null, text: string) {
  return logForClans(call, [{ clan, text }]);
}

export async function logForClans(call: Call, lines: { clan: number | null; text: string }[]) {
  await call.all`insert into clan_log (clan, at, text)
    select id, ${call.now}, text
    from json_to_recordset(${JSON.stringify(lines)}) as line (clan bigint, text text) join clans on id = clan`;
  await call.all`delete from clan_log using unnest(${lines.map(({ clan }) => clan)}::bigint[]) as told (clan),
      lateral (select id from clan_log where clan = told.clan order by id desc offset ${MAX_LINES} limit 1) old
    where clan_log.clan = told.clan and clan_log.id <= old.id`;
}
