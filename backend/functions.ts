/** Edge functions by name. */

export { bookHire as 'agent-pay' } from './features/agents/hire/payments.ts';
export { askAdvisers as agents } from './features/agents/hire/tasks.ts';
export { wakeExchange as 'zezo-exchange' } from './features/agents/trading.ts';
export { linkPrizeWallet as 'wallet-link' } from './features/contests/prizes.ts';
export { bookEntry as 'tourney-pay' } from './features/contests/tournaments/entering.ts';
export { askArtist as 'zezo-ai' } from './features/creations/pixel-artist.ts';
export {
  syncChain as 'zezo-creations',
  syncChain as 'zezo-deeds',
  syncChain as 'zezo-landmark',
} from './features/markets/deeds/deeds.ts';
export { claimTrade as 'zezo-trade' } from './features/money/trading.ts';
export { startWalletBonus as 'wallet-bonus' } from './features/money/wallet-bonus.ts';
export { claimBurn as 'zezo-burn' } from './features/wallet/burns.ts';
export { getPlayMoney as 'test-purse', linkWallet as 'zezo-wallet' } from './features/wallet/linking.ts';
export { marketData as 'mc-gt' } from './outside/market-data.ts';
export { claimPayment as 'zezo-pay' } from './payments/claim.ts';
export { logPageError as 'page-failed' } from './routes/error-reports.ts';
