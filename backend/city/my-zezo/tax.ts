import { dayOf, nextMidnight } from '../../../records/day.ts';
import { FULL_TAX_SCORE } from '../../content/my-zezo/growth.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { reward } from '../economy/rewards.ts';
import { empireOf } from '../empire.ts';
import { inform } from '../players/notices.ts';
import { withdrawNotices } from '../withdraw-notices.ts';
import type { City } from './cities.ts';

const MIN_TAX = 10;

export async function taxFor(call: Reading, owner: Player, score: number) {
  if (!score) return 0;
  const { level } = await empireOf(call, owner);
  return Math.max(MIN_TAX, reward('myZezoTax', level, Math.min(1, score / FULL_TAX_SCORE)));
}

export function isTaxed({ taxed_at }: City, now: Date) {
  return taxed_at !== null && dayOf(taxed_at) === dayOf(now);
}

/** Schedules a notice for tomorrow, when there are taxes to collect. */
export async function notifyOfTax(call: Call, { id }: Player) {
  const about = 'zezo tax';
  const text = '🏛️ Your small city has paid its taxes · collect them';
  await withdrawNotices(call, about, id);
  await inform(call, [id], { about, text, screen: 'mycity', at: nextMidnight(call.now) });
}
