import { korlAddr, SELECTORS, v3Call } from '../../core/wallet/reads.ts';
import { ZEZO } from '../../map/state.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { pts } from '../../shared/format.ts';
import { hex64 } from '../../shared/wei.ts';
import { v5KorlChip } from '../home-screen/coins-box.ts';

export const ADB: { v: number | null; at: number; a: string } = { v: null, at: 0, a: '' };

/** Returns the $KORL in the linked wallet, to three decimals. Null without a wallet, or if it can't be read. */
export async function korlBal() {
  const wallet = ZEZO.me?.wallet;
  if (!wallet) return null;
  if (ADB.v !== null && ADB.a === wallet && Date.now() - ADB.at < 60_000) return ADB.v;
  try {
    const wei = BigInt(await v3Call(korlAddr(), SELECTORS.balanceOf + hex64(wallet)));
    Object.assign(ADB, { v: Number(wei / 10n ** 15n) / 1000, at: Date.now(), a: wallet });
    return ADB.v;
  } catch {
    return null;
  }
}

/** Shows the balance beside the coins on Home. */
export function install() {
  v5KorlChip.after('$KORL in the wallet', async (column) => {
    if (!ZEZO.me?.wallet) return;
    const chip = v3Btn(column, '💎 … $KORL', () => showScreen(V3P.korl ? 'korl' : 'holder'));
    chip.className = 'cchip';
    const balance = await korlBal();
    chip.textContent = balance === null ? '💎 $KORL' : `💎 ${pts(balance)} $KORL`;
  });
}
