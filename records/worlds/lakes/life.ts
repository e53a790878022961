/** What the houses of Korl Lakes bring their owners, and everybody who comes by. */
import { costOfHouse, type HouseDesign } from '../../houses/house-design.ts';
import { broughtBy } from '../../rent.ts';

/** Coins a night that an owner can ask. */
export const nightPrices = [0, 1_000, 2_500, 5_000, 10_000, 25_000];

/** A guest's rent grows by `rent` for `hours`. For the limits of deals, that is what a night is worth to them. */
export const stayRules = { ownerGets: 0.9, guestsADay: 3, rent: 0.1, hours: 24 };

/** What a night brings a guest, by the rent of a day and by all that adds to it already, as a share. */
export function worthOfNight(guest: { rent: number; bonus: number }) {
  return broughtBy((stayRules.rent * stayRules.hours) / 24, guest);
}

/** What a like brings both sides, for the first ones on a day that count as persons of their own. */
export const likeRules = { giver: 50, givenADay: 10, owner: 150, gotADay: 20 };

/** Guests who don't count as persons may dance, but nobody is paid for them. */
export const partyRules = { cost: 1_000, hours: 2, owner: 250, guests: 30, guest: 100, joinedADay: 10 };

/** The best house of a player lifts all their rent: by 1% for so many coins that they have paid for what stands there. */
export const homeRules = { coinsFor1: 5_000, most: 0.05 };

export function rentFromHomes(homes: { design?: HouseDesign | null; spent: number }[]) {
  const paid = homes.map(({ design, spent }) => (design ? Math.min(spent, costOfHouse(design)) : 0));
  const dearest = Math.max(0, ...paid);
  return Math.min(homeRules.most, Math.floor(dearest / (homeRules.coinsFor1 / 10)) / 1_000);
}

/** For each friend or clan mate who plays, and lives at most `reach` cells from one's own lot. */
export const neighbourRules = { rent: 0.03, most: 0.12, reach: 6, playedWithinDays: 7 };

export interface LakesParty {
  ends_at: string;
  /** So many have come. */
  guests: number;
  joined: boolean;
  /** What they have brought the owner so far, in coins. */
  brought: number;
}

export interface LakesLotLife {
  id: number;
  likes: number;
  /** Who sleeps there today, at most three. */
  guests: number;
  /** What the house has earned; told to its owner alone. */
  earned: number;
  /** Coins a night; 0 where nobody can stay. */
  price: number;
  /** That is more than the player may give its owner. */
  too_dear: boolean;
  /** The player has liked it today. */
  liked: boolean;
  /** Coins that the player would get for a like now, and for coming to the party. */
  for_like: number;
  for_party: number;
  party: LakesParty | null;
}

/** The answer of `empire_hl_extra`. */
export interface LakesExtra {
  /** The time in the city: clocks of devices may be wrong. */
  now: string;
  lots: LakesLotLife[];
  /** Where the player sleeps. */
  stay: { lot: number; until: string } | null;
  /** The player has given a party today. */
  party_today: boolean;
  /** What the player's best house adds to all their rent, as a share. */
  home: number;
  /** What friends next door add to all rents, in percent; null without a lot. */
  nb: { pct: number; friends: string[] } | null;
}
