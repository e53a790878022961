/** Short animations. Their picture is a strip of all frames, from left to right. */
import { isIntegerBetween } from './input-checks.ts';

export const MAX_FRAMES = 12;
export const FASTEST = 60;

export interface AnimSheet {
  n: number;
  fps: number;
}

export function readAnimation({ anim }: Record<string, unknown>) {
  const { n, fps } = Object(anim) as Record<string, unknown>;
  if (!isIntegerBetween(n, 1, MAX_FRAMES) || !isIntegerBetween(fps, 1, FASTEST)) return null;
  return { cat: 'anim', anim: { n, fps } satisfies AnimSheet };
}
