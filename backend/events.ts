/** What the city does when something happens on the chain. */

export { tradingLimits } from './features/agents/exchange/funds.ts';
export { sharesPaid, sharesUnpaid } from './features/agents/exchange/settling.ts';
export { tournamentEntry } from './features/contests/tournaments/entering.ts';
export { tournamentPrize, tournamentRefund } from './features/contests/tournaments/settling.ts';
export * from './features/creations/events.ts';
export * from './features/markets/deeds/events.ts';
export { trade } from './features/money/trading.ts';
export { burn } from './features/wallet/burns.ts';
export { locking, unlocking } from './features/wallet/holdings.ts';
export { earlierPayment, payment } from './payments/credit.ts';
