import type { MeRecord } from '../../../records/city.ts';
import { toast } from '../../core/message.ts';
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
  if (!welcomed && before !== undefined) tell(balance - before);
  welcomed = true;
  lss(KEY, { ...balances, [owner]: balance });
}

function tell(change: number) {
  if (change >= 1) {
    toast(`🏙️ +${pts(change)} city coins since your last visit`);
    sfx('cash');
  }
  if (change <= -1) toast(`📉 ${pts(change)} city coins since your last visit`);
}
