/** Reactions to events on the chain. */

/** Don't rename these: each city stores by name how far it has read. */
export {
  limitsSet as tradingLimits,
  tradePaid as sharesPaid,
  tradeUnpaid as sharesUnpaid,
} from './features/agents/events.ts';
export { adviceDelivered, adviserHired, hireClosed } from './features/agents/hire/payments.ts';
export { agentWallet } from './features/agents/network/wallets.ts';
export { tournamentEntry } from './features/contests/tournaments/entering.ts';
export { tournamentPrize, tournamentRefund } from './features/contests/tournaments/settling.ts';
export * from './features/creations/events.ts';
export * from './features/markets/deeds/events.ts';
export { trade } from './features/money/trading.ts';
export { burn } from './features/wallet/burns.ts';
export { locking, unlocking } from './features/wallet/holdings.ts';
export { earlierPayment, payment } from './payments/credit.ts';
