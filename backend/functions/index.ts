/** The edge functions by their names: `export { buyCoins as 'zezo-pay' } from './payments.ts';` */
export { marketData as 'mc-gt' } from './market.ts';
