/** Extras paid in $KORL, most of them for farmers. */
import type { MakersBoost } from '../../creations/boosts.ts';

export type BoostCode = 'farm_speed' | 'farm_orders' | 'order_slots' | 'farm_instant';

/** How long work takes with "Turbo farm", what "Golden trucks" pay, and how many more trucks "A bigger yard" brings. */
export const boostRules = { time: 0.5, pay: 1.5, trucks: 2 };

export interface Boost {
  code: BoostCode;
  icon: string;
  name: string;
  blurb: string;
}

export interface KorlPerk extends Boost {
  /** For this player, now. */
  korl: number;
  /** Why the player can't buy it now, as the city refuses it. */
  refusal: string | null;
}

/** The answer of `empire_korl_perks_me`. */
export interface KorlPerks {
  perks: KorlPerk[];
  /** Until when those that run do so; null for one that waits for work. */
  active: Partial<Record<BoostCode, string | null>>;
  /** What makers can buy. */
  makers: (MakersBoost & Pick<KorlPerk, 'korl' | 'refusal'>)[];
}
