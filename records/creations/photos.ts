/** A picture that was uploaded as it is: the size that it had. */
export function readPhoto({ w, h }: Record<string, unknown>) {
  return isSide(w) && isSide(h) ? { w, h } : null;
}

export function isSide(length: unknown): length is number {
  return Number.isInteger(length) && (length as number) > 0 && (length as number) < 100_000;
}
