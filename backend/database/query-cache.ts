/**
 * What was answered to calls that only read. An answer holds until somebody writes to a table and column that its question
 * names, or that stand behind the views and functions in it.
 */
import type { Database } from './database.ts';
import { type Definitions, type Dependencies, definitionsIn, dependenciesOf } from './dependencies.ts';

/** Characters of all answers together, with their questions. What nobody has asked for longest goes first. */
const MOST = 20_000_000;
/** What a value takes that is no text. */
const VALUE = 20;

interface Answer {
  rows: object[];
  size: number;
  /** How many writes there had been. */
  after: number;
}

/** Asks the database, or tells what it has answered. */
export type CachedQuery = (
  question: { name: string; text: string },
  values: unknown[],
  ask: () => Promise<object[]>,
) => Promise<object[]>;

/** Gets an answer that is remembered, and a way to ask again. */
export type Prove = (rows: object[], ask: () => Promise<object[]>) => Promise<void>;

/** Whoever gets rows may change them. */
function copyOf(rows: object[]) {
  return rows.map((row) => ({ ...row }));
}

function keyOf({ name }: { name: string }, values: unknown[]) {
  return `${name} ${JSON.stringify(values)}`;
}

/** Some rows are a number, others a whole drawn building, and outsiders think of long questions that nothing answers. */
function sizeOf(key: string, rows: object[]) {
  let size = 100 + key.length;
  for (const row of rows)
    for (const value of Object.values(row)) {
      if (typeof value === 'string') size += value.length;
      else if (value && typeof value === 'object') size += JSON.stringify(value).length;
      size += VALUE;
    }
  return size;
}

/** For one transaction that only reads: it finds the city as it was when it began. */
export function transactionCache(): CachedQuery {
  const answers = new Map<string, Promise<object[]>>();
  return async (question, values, ask) => {
    const key = keyOf(question, values);
    const answer = answers.get(key) ?? ask();
    answers.set(key, answer);
    return copyOf(await answer);
  };
}

/** For all of them. Only the embedded database has no other writers. */
export function openQueryCache(database: Database, prove?: Prove) {
  const answers = new Map<string, Answer>();
  const dependencies = new Map<string, Dependencies>();
  /** The last write to the rows of each table, and to each of its columns. */
  const written = new Map<string, Map<string, number>>();
  let definitions: Promise<Definitions> | undefined;
  let writes = 0;
  let size = 0;

  function holds({ after }: Answer, { names, isWide }: Dependencies) {
    for (const [table, columns] of written) {
      if (!names.has(table)) continue;
      for (const [column, at] of columns)
        if (at > after && (isWide || !column || names.has(column))) return false;
    }
    return true;
  }

  function forget(key: string) {
    const answer = answers.get(key);
    if (answer) size -= answer.size;
    answers.delete(key);
  }

  function keep(key: string, rows: object[]) {
    forget(key);
    const answer = { rows, size: sizeOf(key, rows), after: writes };
    answers.set(key, answer);
    size += answer.size;
    for (const oldest of answers.keys()) {
      if (size <= MOST) return;
      forget(oldest);
    }
  }

  return {
    /** Has to hear of writes before anybody can read them: `table` where rows come or go, else `table.column`. */
    note(places: Iterable<string>) {
      writes++;
      for (const place of places) {
        const [table = '', column = ''] = place.split('.');
        written.set(table, (written.get(table) ?? new Map()).set(column, writes));
      }
    },

    async open(): Promise<CachedQuery> {
      definitions ??= definitionsIn(database);
      const known = await definitions.catch((error) => {
        definitions = undefined;
        throw error;
      });
      return async (question, values, ask) => {
        const its = dependencies.get(question.name) ?? dependenciesOf(question.text, known);
        dependencies.set(question.name, its);
        if (its.moves) return ask();
        const key = keyOf(question, values);
        const answer = answers.get(key);
        if (answer && holds(answer, its)) {
          await prove?.(answer.rows, ask);
          answers.delete(key);
          answers.set(key, answer);
          return copyOf(answer.rows);
        }
        const rows = await ask();
        keep(key, rows);
        return copyOf(rows);
      };
    },
  };
}
