import type { Call } from '../../define.ts';

/** As many lines are kept for each clan; its page shows fewer. */
const KEPT = 50;

/** Writes a line into the news of a clan, which everybody may read. A clan that has ended has none. */
export async function logForClan(call: Call, clan: number | null, text: string) {
  await call.all`insert into clan_log (clan, at, text)
    select id, ${call.now}, ${text} from clans where id = ${clan}`;
  await call.all`delete from clan_log where clan = ${clan} and id <= (
    select id from clan_log where clan = ${clan} order by id desc offset ${KEPT} limit 1)`;
}
