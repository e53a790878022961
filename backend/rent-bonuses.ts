/** Bonuses on all of a player's rents. */
export { clanRent } from './city/clans/own-clan.ts';
export { marketRent } from './city/hall/market-day.ts';
export { ordinanceRent } from './city/hall/ordinance.ts';
export { holderRent } from './city/holders.ts';
export { boosterRent } from './city/korl-goods.ts';
export { friendlyRent } from './city/lakes/friends.ts';
export { lakeHomeRent } from './city/lakes/homes.ts';
export { moodRent } from './city/needs.ts';
export { palaceRent } from './city/palace.ts';
export { petRent } from './city/players/pets.ts';
export { dishRent, hungerRent } from './features/leisure/hunger.ts';
export { starterRent } from './features/money/earning.ts';
export { stayRent } from './features/worlds/lakes/nights.ts';
