/** What a lot at Korl Lakes costs in dollars; the price in $KORL follows the market. */
export const LOT_DOLLARS = 3;

export const mostLots = { player: 2, vip: 3 };
