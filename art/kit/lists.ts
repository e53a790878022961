/** Returns an entry of a list that repeats endlessly, such as the colours of stripes. */
export function cycle<T>(list: readonly T[], index: number): T {
  return list[index % list.length] as T;
}
