import { isIntegerBetween } from './input-checks.ts';

export function readPhoto({ w, h }: Record<string, unknown>) {
  return isSide(w) && isSide(h) ? { w, h } : null;
}

export function isSide(length: unknown): length is number {
  return isIntegerBetween(length, 1, 99_999);
}
