import { BURN_RATE } from '../../../../records/wallet/burns.ts';
import { costOf } from '../../../city/furnishing/furniture.ts';
import { vaultItems } from '../../../content/shops/vault-shop.ts';
import type { Reading } from '../../../define.ts';
import { inHundredths } from '../zezo-exchange/orders.ts';

export type Fair = (code: string) => number | null;

/** Converts the prices of furniture from coins or dollars. They are null while $KORL has no price. */
export async function fairPrices(call: Reading): Promise<Fair> {
  const korl = await call.one<{ dollars: number | null }>`select coin_price('KORL', ${call.now}) as dollars`;
  return (code) => {
    const dollars = vaultItems.find((item) => item.code === code)?.usd ?? costOf(code) / BURN_RATE;
    return korl?.dollars && dollars ? payable(dollars / korl.dollars) : null;
  };
}

/** Rounds to an amount that the exchange can pay. */
export function payable(korl: number) {
  return Math.max(0.01, inHundredths(korl));
}
