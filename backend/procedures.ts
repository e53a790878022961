/** Every procedure that the page can call. Whatever else a file exports is none of the page's business. */
export * from './features/building/building.ts';
export * from './features/chat/chat.ts';
export { empire_happy_info } from './features/hall/happy-hour.ts';
export * from './features/home/empire.ts';
export * from './features/land/land.ts';
export * from './features/land/rent.ts';
export * from './features/levels/levels.ts';
export * from './features/markets/editions.ts';
export * from './features/money/wall-street.ts';
export * from './features/players/names.ts';
export * from './features/players/referrals.ts';
export { empire_burn_intent } from './features/wallet/burns.ts';
export * from './features/wallet/vip.ts';
export * from './features/wallet/wallet.ts';
export * from './features/worlds/beach.ts';
export { empire_island_price } from './features/worlds/island.ts';
export { empire_cfg_get, empire_korl_intent, empire_pay_quote } from './payments/intents.ts';
