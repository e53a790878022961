import type { MeRecord } from '../../../records/city.ts';
import { HOUR } from '../../../records/time.ts';
import { toast } from '../../core/message.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { ls, lss } from '../../shared/device.ts';
import { pts } from '../../shared/format.ts';

const KEY = 'korl-city-bal';
/** In milliseconds: whoever comes back to the same page after that long visits the city anew. */
const AWAY = 2 * HOUR;
let readAt = 0;

/** Remembers what the player has, and tells them once a visit what came and went while they were away. */
export function sinceLastVisit(me: MeRecord) {
  // What comes once the player has left is told when they are back.
  if (readAt && document.hidden) return;
  const owner = me.handle.toLowerCase();
  const balance = Number(me.balance);
  const balances = { ...ls<Record<string, number>>(KEY, {}) };
  const before = balances[owner];
  if (Date.now() - readAt >= AWAY && before !== undefined) tellCoins(balance - before);
  readAt = Date.now();
  lss(KEY, { ...balances, [owner]: balance });
}

/** Says how many coins came or went since the last visit, unless the player is greeted in another way. */
export const tellCoins = slot((change: number) => {
  if (change >= 1) {
    toast(`🏙️ +${pts(change)} city coins since your last visit`);
    sfx('cash');
  }
  if (change <= -1) toast(`📉 ${pts(change)} city coins since your last visit`);
});
