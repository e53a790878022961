/** Answers from the cache, or by `ask`. */
export type CachedQuery = (
  name: string,
  values: unknown[],
  ask: () => Promise<object[]>,
) => Promise<object[]>;

/** Caches the answers of one read-only transaction, which sees the same snapshot throughout. */
export function transactionCache(): CachedQuery {
  const answers = new Map<string, Promise<object[]>>();
  return async (name, values, ask) => {
    const key = `${name} ${JSON.stringify(values)}`;
    const answer = answers.get(key) ?? ask();
    answers.set(key, answer);
    // Callers may change the rows that they get.
    return (await answer).map((row) => ({ ...row }));
  };
}
