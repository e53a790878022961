import { FULL_TAX } from '../../content/my-zezo/growth.ts';
import type { Player, Reading } from '../../define.ts';
import { reward } from '../economy/rewards.ts';
import { empireOf } from '../empire.ts';

/** What a city of this score pays its owner a day. */
export async function taxFor(call: Reading, owner: Player, score: number) {
  const { level } = await empireOf(call, owner);
  return reward('myZezoTax', level, Math.min(1, score / FULL_TAX));
}
