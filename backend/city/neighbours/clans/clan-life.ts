/** Neighbours keep places in players' clans warm, so that nobody has to wait for members. */
import { HOUR } from '../../../../records/time.ts';
import { clanLife } from '../../../content/neighbours/manners.ts';
import { tryApart } from '../../../database/batches.ts';
import { type Call, every, type Player } from '../../../define.ts';
import { freedPlaces } from '../../clans/made-room.ts';
import { type Clan, clanBy, letGo, takeInNeighbour } from '../../clans/members.ts';
import { diceOf, pick, shuffled } from '../../founding/dice.ts';
import { neighboursOf } from '../neighbours.ts';

async function neighboursWithoutClan(call: Call) {
  return (await neighboursOf(call)).filter(({ clan, is_bot }) => !clan && !is_bot);
}

/**
 * Those who are more than their clan had before a player came and left again. Without them, whoever tries one clan after the
 * other would leave no neighbours for anybody else.
 */
function leftBehind(call: Call) {
  return call.all<Player>`select players.* from players join (
      select players.id, row_number() over (partition by clan order by clan_role <> 'leader', clan_since, players.id) as place,
        count(account) over (partition by clan) as with_account
      from players join clans on clans.id = clan where not clans.is_bot
    ) members using (id) where with_account = 0 and place > ${clanLife.among} order by place desc, id`;
}

/** Calls neighbours into a clan until it has so many members, else as many as it needs to fight. */
export async function fillWithNeighbours(call: Call, clan: Clan, size = clanLife.joinsUpTo) {
  const members = await call.all`select id from players where clan = ${clan.id}`;
  const places = Math.max(0, size - members.length);
  const free = shuffled(await neighboursWithoutClan(call), diceOf(call));
  if (free.length < places) free.push(...(await leftBehind(call)).filter((each) => each.clan !== clan.id));
  for (const neighbour of free.slice(0, places)) {
    if (neighbour.clan) await letGo(call, neighbour);
    await takeInNeighbour(call, clan, neighbour);
  }
}

/** Open clans of players that can't fight any more, or were closed before, where no neighbour has come in for some hours. */
function clansWithRoom(call: Call) {
  const lately = new Date(call.now.getTime() - clanLife.hoursBetweenJoins * HOUR);
  return call.all<Clan>`select clans.* from clans join players on clan = clans.id
    where is_open and not clans.is_bot group by clans.id
    having count(account) > 0 and count(*) < ${clanLife.joinsUpTo}
      and greatest(clans.created_at, max(clan_since) filter (where is_neighbour)) <= ${lately}
    order by clans.id`;
}

export const warmPlaces = every(15 * 60, async (call) => {
  await comeBack(call);
  await joinPlayers(call);
});

/** To places that neighbours have given up to players who have gone: whoever had them, or else another one. */
async function comeBack(call: Call) {
  const places = await freedPlaces(call);
  if (!places.length) return;
  const free = await neighboursWithoutClan(call);
  for (const { id, clan, neighbour } of places) {
    const next = free.find((each) => each.id === neighbour) ?? free[0];
    if (!next) return;
    free.splice(free.indexOf(next), 1);
    await tryApart(call, `bring a neighbour back to clan ${clan}`, async () => {
      await takeInNeighbour(call, await clanBy(call, clan), next);
      await call.all`delete from made_room where id = ${id}`;
    });
  }
}

async function joinPlayers(call: Call) {
  const clans = await clansWithRoom(call);
  if (!clans.length) return;
  const free = await neighboursWithoutClan(call);
  const dice = diceOf(call);
  for (const clan of clans) {
    if (!free.length) return;
    const neighbour = pick(free, dice);
    free.splice(free.indexOf(neighbour), 1);
    await tryApart(call, `send a neighbour to clan ${clan.id}`, () => takeInNeighbour(call, clan, neighbour));
  }
}
