export function isIntegerBetween(given: unknown, least: number, most: number): given is number {
  return Number.isInteger(given) && Number(given) >= least && Number(given) <= most;
}

/** Returns `given` if the list contains it, else the fallback. */
export function oneOf<Value>(list: readonly Value[], given: unknown, otherwise = list[0] as Value) {
  return list.includes(given as Value) ? (given as Value) : otherwise;
}
