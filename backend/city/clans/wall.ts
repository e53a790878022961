import type { Call } from '../../define.ts';

const MAX_MESSAGES = 100;

export async function writeOnWall(call: Call, clan: number, player: { id: string }, body: string) {
  await call.all`insert into clan_wall (clan, player, at, body) values (${clan}, ${player.id}, ${call.now}, ${body})`;
  await call.all`delete from clan_wall where clan = ${clan} and id <= (
    select id from clan_wall where clan = ${clan} order by id desc offset ${MAX_MESSAGES} limit 1)`;
}
