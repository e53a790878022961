/** AI players fill up players' clans, so that players don't have to wait for members. */
import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { warRules } from '../../../../records/clans/wars.ts';
import { clanLife } from '../../../content/neighbours/manners.ts';
import { tryInSavepoint } from '../../../database/batches.ts';
import { type Call, every, type Player, type Reading } from '../../../define.ts';
import { freedPlaces } from '../../clans/made-room.ts';
import { addAiPlayer } from '../../clans/members.ts';
import { aiPlayersOf } from '../neighbours.ts';

/**
 * AI players who can join a clan. First come those without one, last those in a clash or in a closed clan, which can't
 * replace them. AI players' own clans always keep some members.
 * There aren't enough for all clans at once, so they go where players fight.
 */
function availableNeighbours(call: Reading, clans: number[]) {
  return call.all<Player>`select players.* from players left join clans on clans.id = clan
    where is_neighbour and not players.is_bot and handle <> ${CITY_ACCOUNT} and players.id in (select owner from plots)
      and (clan is null or clan <> all(${clans}) and (by_player or ${clanLife.among} <= (
        select count(*) from players others where others.clan = clans.id and is_neighbour
          and (others.clan_role = 'member', others.clan_since, others.id)
            < (players.clan_role = 'member', players.clan_since, players.id))))
    order by coalesce(not is_open, false) or players.id in (
        select player from clash_fighters join clashes on clashes.id = clash where not is_over),
      clan_since nulls first, players.id`;
}

async function sizeOf(call: Reading, clan: number | null) {
  const own = await call.one<{ members: number; is_open: boolean }>`select is_open,
      (select count(*)::int from players where clan = clans.id) as members
    from clans where id = ${clan}`;
  return own ?? { members: 0, is_open: false };
}

/** Takes no members from the clan's next opponent. */
export async function fillWithNeighbours(call: Call, clan: number, size: number, opponent = clan) {
  const places = size - (await sizeOf(call, clan)).members;
  if (places <= 0) return;
  const free = await availableNeighbours(call, [clan, opponent]);
  for (const aiPlayer of free.slice(0, places)) await addAiPlayer(call, { id: clan }, aiPlayer);
}

/** Adds AI players to an open clan that a player founds, joins or fights for, until it can fight. */
export async function fillClan(call: Call, clan: number, opponent = clan) {
  if ((await sizeOf(call, clan)).is_open) await fillWithNeighbours(call, clan, warRules.need, opponent);
}

/** Takes into account AI players who could still join. */
export async function fightersMissing(call: Reading, clan: number | null) {
  const { members, is_open } = await sizeOf(call, clan);
  const missing = Math.max(0, warRules.need - members);
  if (!clan || !missing || !is_open) return missing;
  return Math.max(0, missing - (await availableNeighbours(call, [clan])).length);
}

/** AI players return to places that they gave up for players who have left again. */
export const warmPlaces = every(15 * 60, async (call) => {
  const places = await freedPlaces(call);
  if (!places.length) return;
  const free = (await aiPlayersOf(call)).filter(({ clan, is_bot }) => !clan && !is_bot);
  for (const { id, clan, neighbour } of places) {
    const next = free.find((each) => each.id === neighbour) ?? free[0];
    if (!next) return;
    free.splice(free.indexOf(next), 1);
    await tryInSavepoint(call, `return an AI player to clan ${clan}`, async () => {
      await addAiPlayer(call, { id: clan }, next);
      await call.all`delete from made_room where id = ${id}`;
    });
  }
});
