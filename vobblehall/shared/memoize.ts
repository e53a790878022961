/** Caches the answer of `ask` for some milliseconds. Failures aren't cached. */
export function memoize<T>(ask: () => Promise<T>, milliseconds: number) {
  let kept: { answer: Promise<T>; at: number } | undefined;
  return () => {
    if (kept && Date.now() - kept.at < milliseconds) return kept.answer;
    const asked = { answer: ask(), at: Date.now() };
    kept = asked;
    asked.answer.catch(() => {
      if (kept === asked) kept = undefined;
    });
    return asked.answer;
  };
}
