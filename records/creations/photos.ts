import type { CreationData } from './creation.ts';

declare module './creation.ts' {
  interface CreationData {
    /** The size that an uploaded picture had. */
    w?: number;
    h?: number;
  }
}

export function readPhoto({ w, h }: Record<string, unknown>): CreationData | null {
  return isSide(w) && isSide(h) ? { w, h } : null;
}

function isSide(length: unknown): length is number {
  return Number.isInteger(length) && (length as number) > 0 && (length as number) < 100_000;
}
