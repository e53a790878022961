/** The entries of a list one after the other, over and over: stripes, rows of seats, crates of fruit. */
export function inTurn<T>(list: readonly T[], index: number): T {
  return list[index % list.length] as T;
}
