export const mostLots = { player: 2, vip: 3 };
