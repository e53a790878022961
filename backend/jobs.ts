/** What the city does by itself. */
export * from './accounts/forgotten.ts';
export { chainEvents } from './chain/follow.ts';
export { propertyTrade } from './city/neighbours/business.ts';
export * from './city/neighbours/daily-life.ts';
export { hotNeighbours, hotRounds } from './city/neighbours/hot-spots.ts';
export { mishaps } from './features/building/mishaps.ts';
export { ruins } from './features/building/ruins.ts';
export * from './features/chat/small-talk.ts';
export { warCount } from './features/clans/war.ts';
export { marketMood } from './features/hall/market-mood.ts';
export { clerk } from './features/hall/ordinances.ts';
export * from './features/land/bailiff.ts';
export { bankDay } from './features/money/bank.ts';
export { friendRewards } from './features/players/friend-rewards.ts';
export { holders } from './features/wallet/holdings.ts';
export { walletUses } from './features/wallet/uses.ts';
export { marketPrices } from './outside/market-prices.ts';
export { weekEnd } from './week-end.ts';
