/** Established players have played on several days. Only they can vote, invite and win. */
import { DAYS_TO_COUNT } from '../../../records/players/invites.ts';
import { type Player, type Reading, recordPart } from '../../define.ts';
import { mayBeOneHome } from '../economy/persons.ts';
import { areHousemates, cantWinBehind, oneOfEachHome, withoutHousemates } from './homes.ts';

export async function daysPlayed(call: Reading, players: string[]) {
  const played = await call.all<{ player: string; days: number }>`select player, count(*) as days from doings
    where player = any(${players}) and event = 'playDay' group by player`;
  return new Map(played.map(({ player, days }) => [player, days]));
}

export async function establishedAmong(call: Reading, players: string[]) {
  const persons = await call.all<{
    player: string;
  }>`select player from unnest(${players}::text[]) asked (player)
    where exists (
      select from doings where doings.player = asked.player and event = 'playDay' offset ${DAYS_TO_COUNT - 1}
    )`;
  return persons.map(({ player }) => player);
}

export async function isEstablished(call: Reading, { id }: Pick<Player, 'id'>) {
  return (await establishedAmong(call, [id])).length > 0;
}

export const canWin = recordPart(async (call, me) => ({ can_win: await isEstablished(call, me) }));

/** Each home has one vote about a player. */
export async function votersAmong(call: Reading, players: string[]) {
  return oneOfEachHome(call, await establishedAmong(call, players));
}

/** Whether the city pays an owner for this guest. It doesn't for spare accounts and players of the same home. */
export async function bringsCoins(call: Reading, guest: Pick<Player, 'id'>, owner: Pick<Player, 'id'>) {
  return (await isEstablished(call, guest)) && !(await areHousemates(call, guest, owner, mayBeOneHome));
}

export async function isAiPlayer(call: Reading, { id }: Pick<Player, 'id'>) {
  return Boolean(await call.one`select id from players where id = ${id} and is_neighbour`);
}

/** Whether help brings the other player anything. AI players can be helped by everyone. */
export async function helpCounts(call: Reading, helper: Player, player: Player) {
  return (await isAiPlayer(call, player)) || bringsCoins(call, helper, player);
}

/** A favour to another player, such as a vote. */
export interface Help {
  helper: string;
  player: string;
}

/** Only counts persons who help players outside their home. */
export async function countingHelp<T extends Help>(call: Reading, help: T[]) {
  const helpers = await establishedAmong(call, [...new Set(help.map(({ helper }) => helper))]);
  const persons = new Set(helpers);
  return withoutHousemates(
    call,
    help.filter(({ helper }) => persons.has(helper)),
  );
}

/** The first persons who don't have to give way to a winner ahead. */
export async function winnersAmong<T extends { player: string }>(
  call: Reading,
  ranking: T[],
  places: number,
) {
  const winners: T[] = [];
  const ahead = () => winners.map(({ player }) => player);
  // Works in small steps, as usually the first few can win.
  for (let from = 0; from < ranking.length && winners.length < places; from += 2 * places) {
    const next = ranking.slice(from, from + 2 * places);
    const persons = await establishedAmong(
      call,
      next.map(({ player }) => player),
    );
    const cantWin = await cantWinBehind(call, [...ahead(), ...persons]);
    for (const row of next)
      if (persons.includes(row.player) && !cantWin(row.player, ahead())) winners.push(row);
  }
  return winners.slice(0, places);
}
