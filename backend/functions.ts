/** The edge functions by their names: `export { buyCoins as 'zezo-pay' } from './features/wallet/payments.ts';` */

export { fetchPurse as 'test-purse', linkWallet as 'zezo-wallet' } from './features/wallet/linking.ts';
export { marketData as 'mc-gt' } from './outside/market-data.ts';
