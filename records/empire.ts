export const START_COINS = 10_000;

export const MAX_LEVEL = 32;

declare module './city.ts' {
  interface MeRecord {
    /** Uncollected rent, in coins. */
    pending: number;
    /** Each shop's uncollected coins for the owner, and daily rent before shift bonuses and partners' shares. */
    tills?: { x: number; y: number; coins: number; rent: number }[];
    /** The daily rent of all businesses, in coins. */
    rent: number;
    /** Rent and profits since the player joined. */
    earned: number;
    /** Coins reserved for the first shop, which never costs more. Null once a shop earns rent. */
    first_shop: number | null;
    /** Discounts on the player's first shops, by plot. Refunds deduct them. */
    spared?: { x: number; y: number; coins: number }[];
    /** Added to every rent by the player's homes, in hundredths of a per cent. */
    comfort: number;
    /** The sum of all bonuses on every rent, as a share. */
    bonus: number;
    /** The factor that all bonuses together apply to the rent of a new shop. */
    times: number;
    /** The same factor when the empire's value has grown by `by` coins, as an expensive shop can cause. */
    grown: { by: number; times: number }[];
    /**
     * Plots without a home, shop or service, with the coins that building one adds to the net worth on top of its
     * price.
     */
    unsettled?: { x: number; y: number; coins: number }[];
    /** Trophies in the cabinet: won as the first to third of a week. */
    awards: { id: number; item: string; place: number; round: number }[];
    /** The latest payments in coins, newest first. */
    ledger: { kind: string; amount: number }[];
  }
}
