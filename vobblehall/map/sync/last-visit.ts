import type { MeRecord } from '../../../records/city.ts';
import { toast } from '../../core/message.ts';
import { slot } from '../../core/slot.ts';
import { sfx } from '../../core/sounds.ts';
import { ls, lss } from '../../shared/device.ts';
import { pts } from '../../shared/format.ts';

const KEY = 'korl-city-bal';
let welcomed = false;

/** Remembers what the player has, and tells them once what came and went while they were away. */
export function sinceLastVisit(me: MeRecord) {
  const owner = me.handle.toLowerCase();
  const balance = Number(me.balance);
  const balances = { ...ls<Record<string, number>>(KEY, {}) };
  const before = balances[owner];
  if (!welcomed && before !== undefined) tellCoins(balance - before);
  welcomed = true;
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
