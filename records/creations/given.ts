/** What came from outside is only taken where it is what it should be. */

export function isWhole(given: unknown, least: number, most: number): given is number {
  return Number.isInteger(given) && Number(given) >= least && Number(given) <= most;
}

/** One of a list, or what stands in for anything else. */
export function among<Value>(list: readonly Value[], given: unknown, otherwise = list[0] as Value) {
  return list.includes(given as Value) ? (given as Value) : otherwise;
}
