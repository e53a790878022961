/** Likes for other players' cities: how many a player can give a week, and the prize for the most liked city. */
export const cityLikes = { aWeek: 20, prize: 5_000 };
