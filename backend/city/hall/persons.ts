import type { Player, Reading } from '../../define.ts';
import { countsAsPerson } from '../economy/persons.ts';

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

/** Players who play on one of somebody's devices. */
export async function householdOf(call: Reading, { id }: Player) {
  const others = await call.all<{ player: string }>`select distinct theirs.player
    from devices own join devices theirs using (device) where own.player = ${id} and theirs.player <> ${id}`;
  return new Set(others.map(({ player }) => player));
}

/** Whether the city pays for what somebody does at another's: spare accounts bring nobody anything. */
export async function bringsCoins(call: Reading, guest: Player, owner: Player) {
  return (await isPerson(call, guest)) && !(await householdOf(call, guest)).has(owner.id);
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
