/** Minutes between two casts, by the best rod. After `tiredAfter` fish in a day, it is `tired` minutes for all rods. */
export const castCooldowns = { basic: 10, rod_carbon: 6, rod_gold: 4, tiredAfter: 30, tired: 60 };
