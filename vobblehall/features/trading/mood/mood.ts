import type { Mood } from '../../../../records/trading/trader.ts';
import { get } from '../../../core/backend.ts';

/** What the traders expect; null before it was read, and while nobody has counted it. */
export let MOOD: Mood | null = null;

/** Reads it afresh. What can't be read stays as it was. */
export async function loadMood() {
  const rows = await get<Mood[]>('korl_mood?select=*&limit=1').catch(() => null);
  if (rows) MOOD = rows[0] ?? null;
}

const words = [
  [80, 'Full degen'],
  [60, 'Bullish'],
  [41, 'Neutral'],
  [21, 'Bearish'],
] as const;

/** A score in a word. */
export function moodLabel(score: number) {
  return words.find(([from]) => score >= from)?.[1] ?? 'Extreme bear';
}
