export const creationRules = {
  drafts: 30,
  /** New drafts, including deleted ones. */
  draftsADay: 100,
  /** Works minted per week, reset on Monday. Boosts add more. */
  renders: 5,
  houses: 3,
  /** Coins for a player's first creation on chain and the first one sold, once each. They more than pay for the gas. */
  firstMint: 1_500,
  firstSale: 3_000,
};
