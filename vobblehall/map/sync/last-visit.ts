import type { MeRecord } from '../../../records/city.ts';
import { HOUR } from '../../../records/time.ts';
import { toast } from '../../core/message.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { ls, lss } from '../../shared/device.ts';
import { pts } from '../../shared/format.ts';

const KEY = 'korl-city-bal';
/** Milliseconds after which a return to the same page counts as a new visit. */
const NEW_VISIT_MS = 2 * HOUR;
let readAt = 0;

/** Stores the player's balance, and tells them once per visit how it has changed. */
export function sinceLastVisit(me: MeRecord) {
  // Changes after the player has left are reported when they return.
  if (readAt && document.hidden) return;
  const owner = me.handle.toLowerCase();
  const balance = Number(me.balance);
  const balances = { ...ls<Record<string, number>>(KEY, {}) };
  const before = balances[owner];
  if (Date.now() - readAt >= NEW_VISIT_MS && before !== undefined) reportCoins(balance - before);
  readAt = Date.now();
  lss(KEY, { ...balances, [owner]: balance });
}

/** Reports how many coins came or went since the last visit. Features may greet the player otherwise. */
export const reportCoins = slot((change: number) => {
  if (change >= 1) {
    toast(`🏙️ +${pts(change)} city coins since your last visit`);
    sfx('cash');
  }
  if (change <= -1) toast(`📉 ${pts(change)} city coins since your last visit`);
});
