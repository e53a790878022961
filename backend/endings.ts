/** What is tied to a building, and ends with it. */

export { sparedCoins } from './city/coins/agreements/first-shop-discounts.ts';
export { insurance } from './city/coins/agreements/insurance.ts';
export { mortgages } from './city/coins/agreements/mortgages.ts';
export { jobs } from './city/coins/agreements/shifts.ts';
export { supplyDeals } from './city/coins/agreements/supply.ts';
export { tills } from './city/coins/rents.ts';
export { earlyShops } from './city/coins/starter-boost.ts';
export { rooms } from './city/furnishing/rooms.ts';
export { parts } from './city/markets/leaving-partners.ts';
export { damages } from './features/building/ruins.ts';
export { menus } from './features/leisure/menus.ts';
