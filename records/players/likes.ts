/** Players like each other's cities: so many a week. The owner of the most liked one wins some coins. */
export const cityLikes = { aWeek: 20, prize: 5_000 };
