import type { Meme, MemeFill } from '../../../../records/trading/memes.ts';
import { once } from '../../../core/backend.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { sfx } from '../../../core/sounds.ts';
import { pct } from '../../../shared/format.ts';
import { mxp, signed } from '../points.ts';
import { celebrate } from '../result-sounds.ts';
import { player } from '../who-plays.ts';
import { mxBag, readMarket } from './state.ts';

/** Buys for some points, or sells a part of the player's shares in per cent. Tells what has come of it. */
export async function sendTrade(meme: Meme, p_action: 'buy' | 'sell', amount: number) {
  const size =
    p_action === 'buy'
      ? { p_amount: amount, p_qty: null }
      : { p_amount: null, p_qty: sharesIn(meme, amount) };
  try {
    const fill = await once('mx_trade', { ...player(), p_meme: meme.meme_id, p_action, ...size });
    return p_action === 'buy' ? boughtText(fill) : soldText(fill);
  } finally {
    // Also after a failure: where the answer got lost, the player looks whether it is done.
    refreshDesk();
    await readMarket().catch(() => {});
  }
}

/** How many shares that is; none for all of them. */
export function sharesIn(meme: Pick<Meme, 'meme_id'>, percent: number) {
  return percent === 100 ? null : ((mxBag(meme)?.qty ?? 0) * percent) / 100;
}

function boughtText({ qty, ticker, price }: MemeFill) {
  sfx('click');
  return `Bought ${qty.toFixed(1)} ${ticker} at ${mxp(price)} points per share.`;
}

function soldText({ ticker, pnl, pnl_pct }: MemeFill) {
  celebrate(pnl ?? 0, pnl_pct ?? 0);
  return `Sold ${ticker}: ${pct(pnl_pct, 1)} (${signed(pnl ?? 0)} points).`;
}
