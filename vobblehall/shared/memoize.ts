/** Caches the answer of `ask` for some milliseconds. Failures aren't cached. */
export function memoize<T>(ask: () => Promise<T>, milliseconds: number) {
  let cached: { answer: Promise<T>; at: number } | undefined;
  return () => {
    if (cached && Date.now() - cached.at < milliseconds) return cached.answer;
    const fresh = { answer: ask(), at: Date.now() };
    cached = fresh;
    fresh.answer.catch(() => {
      if (cached === fresh) cached = undefined;
    });
    return fresh.answer;
  };
}
