/** Minutes between two casts, by the best rod. After so many fish on a day, every line rests for an hour. */
export const lineRests = { basic: 10, rod_carbon: 6, rod_gold: 4, tiredAfter: 30, tired: 60 };
