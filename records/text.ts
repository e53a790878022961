/** Truncates a text without splitting a surrogate pair, such as an emoji. */
export function truncate(text: string, most: number) {
  return text.slice(0, most).replace(/\p{Surrogate}$/u, '');
}

/** Writes a share, such as 0.25, as "25%". */
export function percent(share: number) {
  return `${Math.round(100 * share)}%`;
}

/** Normalises a text for searches: lower case, no accents. */
export function normalizeForSearch(text: string) {
  return text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
}
