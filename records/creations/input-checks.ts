export function isIntegerBetween(input: unknown, least: number, most: number): input is number {
  return Number.isInteger(input) && Number(input) >= least && Number(input) <= most;
}

/** Returns `input` if the list contains it, else the fallback. */
export function oneOf<Value>(list: readonly Value[], input: unknown, otherwise = list[0] as Value) {
  return list.includes(input as Value) ? (input as Value) : otherwise;
}
