/** Pixel art: one hexadecimal digit of the palette for each of 32 × 32 pixels, row by row. */
import type { CreationData } from './creation.ts';

declare module './creation.ts' {
  interface CreationData {
    px?: string;
    /** Set for freehand drawings, which were scaled down to these pixels. */
    draw?: 1;
  }
}

/** The last colour is transparent. */
export const PXPAL = [
  '#ffffff',
  '#000000',
  '#e84142',
  '#f97316',
  '#facc15',
  '#22c55e',
  '#06b6d4',
  '#3b82f6',
  '#8b5cf6',
  '#ec4899',
  '#a16207',
  '#64748b',
  '#fecaca',
  '#bbf7d0',
  '#bfdbfe',
  '#00000000',
] as const;

/** The width and the height. */
export const PIXELS = 32;

export function isPixelArt(px: unknown): px is string {
  return typeof px === 'string' && /^[\da-f]{1024}$/.test(px);
}

export function readArt({ px, draw }: Record<string, unknown>): CreationData | null {
  return isPixelArt(px) ? { px, ...(draw === 1 && { draw }) } : null;
}

/** The drawings that the artist still makes for the player today, and the daily limit. */
export interface Drawings {
  left: number;
  max: number;
}

export interface DrawnPixels extends Drawings {
  px: string;
}
