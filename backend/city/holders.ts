import type { Perks } from '../../records/wallet/holdings.ts';
import { rentBonus } from '../define.ts';
import { holderTiers, tierOf } from './economy/levels.ts';

/** The $KORL in a player's wallet and locks, at the last check. */
export interface Holdings {
  wallet: string;
  hold: number;
  lockmult: number;
  checked_at: string | null;
}

export function perksOf(holdings: Holdings | null): Perks {
  const { wallet = null, hold = 0, lockmult = 1, checked_at = null } = holdings ?? {};
  const tier = tierOf(hold);
  const mult = (1 + (holderTiers[tier]?.rent ?? 0)) * lockmult;
  return { wallet, hold, tier, lockmult, mult, holder: { checked_at } };
}

export const holderRent = rentBonus({
  share: async (_call, _owner, { perks }) => holderTiers[perks.tier]?.rent ?? 0,
  factor: async (_call, _owner, { perks }) => perks.lockmult,
  isBought: true,
});
