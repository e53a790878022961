/** Extras for $KORL, most of them for farmers. */
import type { MakersBoost } from '../../creations/boosts.ts';

export type BoostCode = 'farm_speed' | 'farm_orders' | 'order_slots' | 'farm_instant';

/** The factors for "Turbo farm" (time) and "Golden trucks" (pay), and the additional trucks of "A bigger yard". */
export const boostRules = { time: 0.5, pay: 1.5, trucks: 2 };

export interface Boost {
  code: BoostCode;
  icon: string;
  name: string;
  blurb: string;
}

export interface KorlPerk extends Boost {
  korl: number;
  /** An error code if the player can't buy it now. */
  refusal: string | null;
}

/** The answer of `empire_korl_perks_me`. */
export interface KorlPerks {
  perks: KorlPerk[];
  /** When each active boost ends. Null for a boost that waits for the next job. */
  active: Partial<Record<BoostCode, string | null>>;
  makers: (MakersBoost & Pick<KorlPerk, 'korl' | 'refusal'>)[];
}
