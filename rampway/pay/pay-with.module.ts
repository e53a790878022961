/** Payments with any token of any chain. */

import { isNat } from '../../records/wallet/routes.ts';
import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';
import { follow, wallet } from './execute.ts';
import { balanceOf, balances } from './holdings.ts';
import { chainById, chains, price, swapQuote } from './market.ts';
import { open } from './picker.ts';
import { quote, ZAP } from './zap.ts';

/** Available to pages as `korlPay`. `choose` returns the wallet that signs, which the player can change. */
export function payWith(choose: () => WalletProvider | undefined) {
  const { execute } = wallet(choose);
  const parts = { chains, chainById, balances, balanceOf, price, isNat, open, swapQuote, quote, ZAP };
  const korlPay = { ...parts, execute, follow };
  globalThis.korlPay = korlPay;
  return korlPay;
}

export type PayWith = ReturnType<typeof payWith>;
