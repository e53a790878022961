/** The edge functions by their names: `export { buyCoins as 'zezo-pay' } from './features/wallet/payments.ts';` */
export { marketData as 'mc-gt' } from './outside/market-data.ts';
