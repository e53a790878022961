/**
 * The city's companies on the Zezo Exchange, for $KORL.
 *
 * These shares are others than those that the city sells for coins: a share never changes from one counter to the other,
 * or coins would turn into $KORL. Both bring the same dividends.
 */

/** What the first share of each company costs, in $KORL. */
export const firstPrices: Record<string, number> = { AIR: 50, ARENA: 40, PORT: 60, METRO: 60, CASINO: 80 };
