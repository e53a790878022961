import type { Reading } from '../../define.ts';
import { countsAsPerson } from '../economy/persons.ts';

export interface Person {
  id: string;
  /** On how many days coins of theirs have moved. */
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
      (select count(distinct (at at time zone 'UTC')::date) from ledger where player = players.id) as days,
      not exists (select from devices where player = players.id) or exists (
        select from devices own join devices theirs using (device) join players others on others.id = theirs.player
        where own.player = players.id and (others.created_at, others.id) < (players.created_at, players.id)
      ) as shares
    from players where id = any(${ids})`;
  return new Map<string, Person>(
    found.map((person) => [person.id, { ...person, counts: countsAsPerson(person.days, person.shares) }]),
  );
}
