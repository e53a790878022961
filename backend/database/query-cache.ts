/** Caches the answers to queries of read-only calls, until a table or column behind them changes. */
import type { Database } from './database.ts';
import { type Definitions, type Dependencies, definitionsIn, dependenciesOf } from './dependencies.ts';

/** Characters that the cache may hold. Beyond that, it evicts the least recently used answers. */
const MAX_SIZE = 20_000_000;
/** The size assumed for numbers and the like. */
const VALUE_SIZE = 20;

interface Answer {
  rows: object[];
  size: number;
  /** The number of writes before it was read. */
  after: number;
}

/** Answers from the cache, or by `ask`. */
export type CachedQuery = (
  question: { name: string; text: string },
  values: unknown[],
  ask: () => Promise<object[]>,
) => Promise<object[]>;

/** For tests: compares a cached answer with a fresh one. */
export type VerifyHit = (rows: object[], ask: () => Promise<object[]>) => Promise<void>;

/** Callers may change the rows that they get. */
function copyOf(rows: object[]) {
  return rows.map((row) => ({ ...row }));
}

function keyOf({ name }: { name: string }, values: unknown[]) {
  return `${name} ${JSON.stringify(values)}`;
}

/** Counts the key, too: clients could fill the cache with long queries that find nothing. */
function sizeOf(key: string, rows: object[]) {
  let size = 100 + key.length;
  for (const row of rows)
    for (const value of Object.values(row)) {
      if (typeof value === 'string') size += value.length;
      else if (value && typeof value === 'object') size += JSON.stringify(value).length;
      size += VALUE_SIZE;
    }
  return size;
}

/** For one read-only transaction, which sees the same snapshot throughout. */
export function transactionCache(): CachedQuery {
  const answers = new Map<string, Promise<object[]>>();
  return async (question, values, ask) => {
    const key = keyOf(question, values);
    const answer = answers.get(key) ?? ask();
    answers.set(key, answer);
    return copyOf(await answer);
  };
}

/** Shared by all transactions. Only for the embedded database, where no other server writes. */
export function openQueryCache(database: Database, prove?: VerifyHit) {
  const answers = new Map<string, Answer>();
  const dependencies = new Map<string, Dependencies>();
  /** The number of the last write to each column of each table. The empty column stands for added and removed rows. */
  const written = new Map<string, Map<string, number>>();
  let definitions: Promise<Definitions> | undefined;
  let writes = 0;
  let size = 0;

  function isFresh({ after }: Answer, { names, isWide }: Dependencies) {
    for (const [table, columns] of written) {
      if (!names.has(table)) continue;
      for (const [column, at] of columns)
        if (at > after && (isWide || !column || names.has(column))) return false;
    }
    return true;
  }

  function evict(key: string) {
    const answer = answers.get(key);
    if (answer) size -= answer.size;
    answers.delete(key);
  }

  function store(key: string, rows: object[]) {
    evict(key);
    const answer = { rows, size: sizeOf(key, rows), after: writes };
    answers.set(key, answer);
    size += answer.size;
    for (const oldest of answers.keys()) {
      if (size <= MAX_SIZE) return;
      evict(oldest);
    }
  }

  return {
    /** Marks tables and columns as changed. Call it before the commit, or readers would get old answers. */
    invalidate(places: Iterable<string>) {
      writes++;
      for (const place of places) {
        const [table = '', column = ''] = place.split('.');
        written.set(table, (written.get(table) ?? new Map()).set(column, writes));
      }
    },

    async open(): Promise<CachedQuery> {
      definitions ??= definitionsIn(database);
      const current = await definitions.catch((error) => {
        definitions = undefined;
        throw error;
      });
      return async (question, values, ask) => {
        const dependsOn = dependencies.get(question.name) ?? dependenciesOf(question.text, current);
        dependencies.set(question.name, dependsOn);
        if (dependsOn.moves) return ask();
        const key = keyOf(question, values);
        const answer = answers.get(key);
        if (answer && isFresh(answer, dependsOn)) {
          await prove?.(answer.rows, ask);
          answers.delete(key);
          answers.set(key, answer);
          return copyOf(answer.rows);
        }
        const rows = await ask();
        store(key, rows);
        return copyOf(rows);
      };
    },
  };
}
