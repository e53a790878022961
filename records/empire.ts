/** What everybody who joins has to begin with. */
export const START_COINS = 10_000;

/** No empire rises above this level. */
export const LAST_LEVEL = 32;

/** What a player's record tells about rent, trophies and the latest coins. */
declare module './city.ts' {
  interface MeRecord {
    /** Rent that waits to be collected, in coins. */
    pending: number;
    /** What of it waits in each shop, and what that earns on a usual day before its partners get their part. */
    tills?: { x: number; y: number; coins: number; rent: number }[];
    /** What all businesses earn a day, in coins. */
    rent: number;
    /** Rent and profit of all time. */
    earned: number;
    /** What the first shop costs the player: coins that nothing else can be paid with. None once a shop earns rent. */
    first_shop: number | null;
    /** What shops of the player's have cost less than their price, by their plots: the city gives nothing back for that. */
    spared?: { x: number; y: number; coins: number }[];
    /** What the player's homes add to every rent, in hundredths of a per cent. */
    comfort: number;
    /** What all bonuses together add to every rent, as a share. */
    bonus: number;
    /** What a new shop's rent is multiplied by now, with everything that lifts all of the player's. */
    times: number;
    /** The same once the empire is worth so much more, step by step: a shop that is dear enough takes it there itself. */
    grown: { by: number; times: number }[];
    /** What the player's land adds to that worth beside the price of the first home, shop or service there. */
    unsettled?: { x: number; y: number; coins: number }[];
    /** Trophies in the cabinet: won as the first to third of a week. */
    awards: { id: number; item: string; place: number; round: number }[];
    /** The latest coins that came and went, the newest first. */
    ledger: { kind: string; amount: number }[];
  }
}
