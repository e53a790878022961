/** Pays with any token of any chain: the token list, prices, and the way to what is bought. */

import { isNat } from '../../records/wallet/routes.ts';
import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';
import { follow, wallet } from './execute.ts';
import { balanceOf, balances } from './holdings.ts';
import { chainById, chains, price, swapQuote } from './market.ts';
import { open } from './picker.ts';
import { quote, ZAP } from './zap.ts';

/** What pages reach as `korlPay`. `choose` names the wallet that signs, which the player may change. */
export function payWith(choose: () => WalletProvider | undefined) {
  const { execute } = wallet(choose);
  const parts = { chains, chainById, balances, balanceOf, price, isNat, open, swapQuote, quote, ZAP };
  const korlPay = { ...parts, execute, follow };
  globalThis.korlPay = korlPay;
  return korlPay;
}

export type PayWith = ReturnType<typeof payWith>;
