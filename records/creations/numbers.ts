export function isWhole(given: unknown, least: number, most: number) {
  return Number.isInteger(given) && Number(given) >= least && Number(given) <= most;
}
