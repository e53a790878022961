/**
 * The city's companies on the Zezo Exchange, for $KORL.
 *
 * These shares are separate from those that the city sells for coins. If shares could move between the two, coins would
 * turn into $KORL. Both pay the same dividends.
 */

/** $KORL for the first share of each company. */
export const firstPrices: Record<string, number> = { AIR: 50, ARENA: 40, PORT: 60, METRO: 60, CASINO: 80 };
