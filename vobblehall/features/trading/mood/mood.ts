import type { Mood } from '../../../../records/trading/trader.ts';
import { get } from '../../../core/backend.ts';

/** The traders' expectations; null until they are loaded and computed. */
export let MOOD: Mood | null = null;

/** Reloads them. Keeps the old data after a failure. */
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

export function moodLabel(score: number) {
  return words.find(([from]) => score >= from)?.[1] ?? 'Extreme bear';
}
