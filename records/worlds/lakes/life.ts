/** Income from the houses of Korl Lakes, for owners and visitors: nights, likes, parties and neighbours. */
import { costOfHouse, type HouseDesign } from '../../houses/house-design.ts';
import { coinsFromBonus } from '../../rent.ts';

/** Prices per night that an owner can choose, in coins. */
export const nightPrices = [0, 1_000, 2_500, 5_000, 10_000, 25_000];

/** A stay adds `rent` to the guest's rents for `hours`. The limits for deals count that as the value of a night. */
export const stayRules = { ownerGets: 0.9, guestsADay: 3, rent: 0.1, hours: 24 };

/** The value of a night in coins, from the guest's daily rent and the sum of the guest's bonuses. */
export function worthOfNight(guest: { rent: number; bonus: number }) {
  return coinsFromBonus((stayRules.rent * stayRules.hours) / 24, guest);
}

/** Coins for both sides of a like, with limits per day. Only likes between established players count. */
export const likeRules = { giver: 50, givenADay: 10, owner: 150, gotADay: 20 };

/** Spare accounts may dance, too, but neither they nor the owner get coins for it. */
export const partyRules = { cost: 1_000, hours: 2, owner: 250, guests: 30, guest: 100, joinedADay: 10 };

/** A player's best house adds 1 % to all their rents for every `coinsFor1` coins paid for it, up to `most`. */
export const homeRules = { coinsFor1: 5_000, most: 0.05 };

export function rentFromHomes(homes: { design?: HouseDesign | null; spent: number }[]) {
  const paid = homes.map(({ design, spent }) => (design ? Math.min(spent, costOfHouse(design)) : 0));
  const dearest = Math.max(0, ...paid);
  return Math.min(homeRules.most, Math.floor(dearest / (homeRules.coinsFor1 / 10)) / 1_000);
}

/** The rent bonus for each active friend or clan mate whose lot is at most `reach` cells away. */
export const nextDoorRules = { rent: 0.03, most: 0.12, reach: 6, playedWithinDays: 7 };

export interface LakesParty {
  ends_at: string;
  guests: number;
  joined: boolean;
  /** Coins for the owner so far. */
  brought: number;
}

export interface LakesLotLife {
  id: number;
  likes: number;
  /** The number of overnight guests today, three at most. */
  guests: number;
  /** The house's total income. Only the owner receives it. */
  earned: number;
  /** Coins per night. 0 if guests can't stay. */
  price: number;
  /** Whether that is more than the player may give to the owner. */
  too_dear: boolean;
  liked: boolean;
  /** Coins that the player would get now for a like, and for joining the party. */
  for_like: number;
  for_party: number;
  party: LakesParty | null;
}

/** The answer of `empire_hl_extra`. */
export interface LakesExtra {
  /** The server's time, as devices' clocks may be wrong. */
  now: string;
  lots: LakesLotLife[];
  stay: { lot: number; until: string } | null;
  party_today: boolean;
  /** Added to all rents by the player's best house, as a share. */
  home: number;
  /** Added to all rents by friends next door, in per cent. Null without a lot. */
  nb: { pct: number; friends: string[] } | null;
}
