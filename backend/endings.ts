/** What ends with a building. */
export { insurance } from './city/contracts/insurance.ts';
export { mortgages } from './city/contracts/mortgages.ts';
export { parts } from './city/contracts/parts.ts';
export { jobs } from './city/contracts/shifts.ts';
export { supplyDeals } from './city/contracts/supply.ts';
export { rooms } from './city/homes/rooms.ts';
export { menus } from './features/leisure/menus.ts';
