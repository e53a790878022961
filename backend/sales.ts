/** What players pay for in $KORL, AVAX or another token, by its kind. */
export { coins, vip } from './features/wallet/shop.ts';
