import type { Player, Reading } from '../../define.ts';
import { countsAsPerson } from '../economy/persons.ts';
import { areHousemates, onePerHousehold, withoutHousemates } from './households.ts';

export interface Person {
  id: string;
  /** On how many days coins of theirs have moved, but for those that agents move by themselves. */
  days: number;
  /**
   * Somebody who was here before plays on the same device, or nobody knows on which one they play. A wallet never
   * belongs to two players.
   */
  shares: boolean;
  counts: boolean;
}

/** Tells which players are persons of their own, and no spare accounts. */
export async function personsOf(call: Reading, ids: string[]) {
  const found = await call.all<Omit<Person, 'counts'>>`select id,
      (select count(distinct (at at time zone 'UTC')::date) from ledger
        where player = players.id and kind not like 'agent %') as days,
      not exists (select from devices where player = players.id) or exists (
        select from devices own join devices theirs using (device) join players others on others.id = theirs.player
        where own.player = players.id and (others.created_at, others.id) < (players.created_at, players.id)
      ) as shares
    from players where id = any(${ids})`;
  return new Map<string, Person>(
    found.map((person) => [person.id, { ...person, counts: countsAsPerson(person.days, person.shares) }]),
  );
}

/** Those of these players who are. */
export async function personsAmong(call: Reading, ids: string[]) {
  const persons = await personsOf(call, ids);
  return ids.filter((id) => persons.get(id)?.counts);
}

export async function isPerson(call: Reading, { id }: Pick<Player, 'id'>) {
  return (await personsAmong(call, [id])).length > 0;
}

/** Whether the city pays for what somebody does at another's: spare accounts bring nobody anything. */
export async function bringsCoins(call: Reading, guest: Pick<Player, 'id'>, owner: Pick<Player, 'id'>) {
  return (await isPerson(call, guest)) && !(await areHousemates(call, guest, owner));
}

export async function isNeighbour(call: Reading, { id }: Player) {
  return Boolean(
    await call.one`select id from players where id = ${id} and account is null and device is null`,
  );
}

/** Whether what somebody does for a player brings them anything. Neighbours are helped by everybody. */
export async function countsFor(call: Reading, helper: Player, player: Player) {
  return (await isNeighbour(call, player)) || bringsCoins(call, helper, player);
}

/** What somebody does for a player, such as a vote. */
export interface Help {
  helper: string;
  player: string;
}

/** Leaves what counts of it: what persons did for others than those who share a network with them. */
export async function countingHelp<T extends Help>(call: Reading, help: T[]) {
  const helpers = await personsAmong(call, [...new Set(help.map(({ helper }) => helper))]);
  const known = new Set(helpers);
  return withoutHousemates(
    call,
    help.filter(({ helper }) => known.has(helper)),
  );
}

/** The first of a ranking who can win: persons, and one of each household. */
export async function winnersAmong<T extends { player: string }>(
  call: Reading,
  ranking: T[],
  places: number,
) {
  const players = ranking.map(({ player }) => player);
  let winners: string[] = [];
  // To tell spare accounts takes longest, and mostly the first few are none.
  for (let from = 0; from < players.length && winners.length < places; from += 2 * places) {
    const persons = await personsAmong(call, players.slice(from, from + 2 * places));
    winners = await onePerHousehold(call, [...winners, ...persons]);
  }
  return ranking.filter(({ player }) => winners.includes(player)).slice(0, places);
}
