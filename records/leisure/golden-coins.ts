/** Golden coins that a player can find in a day. */
export const COINS_A_DAY = 3;
