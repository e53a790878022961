/** What players may keep and do. */
export const creationRules = {
  drafts: 30,
  /** New ones, with those that were thrown away since. */
  draftsADay: 100,
  /** Put on chain in a week; the count starts again on Monday. Boosts add a slot. */
  renders: 5,
  houses: 3,
  /** Coins for a player's first creation on chain and the first one sold. Once each: gas is cheaper than that. */
  firstMint: 1_500,
  firstSale: 3_000,
};
