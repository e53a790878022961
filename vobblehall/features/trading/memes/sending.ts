import type { Meme, MemeFill } from '../../../../records/trading/memes.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { sfx } from '../../../core/sounds.ts';
import { pct } from '../../../shared/format.ts';
import { mxp, signed } from '../points.ts';
import { celebrate } from '../result-sounds.ts';
import { player } from '../who-plays.ts';
import { mxBag, readMarket } from './state.ts';

/** Buys for some points, or sells a percentage of the player's shares. `tell` shows the result. */
export async function sendTrade(
  meme: Meme,
  p_action: 'buy' | 'sell',
  amount: number,
  tell: (text: string, classes: 'up' | 'dn') => void,
) {
  const size =
    p_action === 'buy'
      ? { p_amount: amount, p_qty: null }
      : { p_amount: null, p_qty: sharesIn(meme, amount) };
  let done = '';
  try {
    const fill = await once('mx_trade', { ...player(), p_meme: meme.meme_id, p_action, ...size });
    done = p_action === 'buy' ? boughtText(fill) : soldText(fill);
  } catch (error) {
    tell(errText(error, 'Order failed. Try again later.'), 'dn');
  }
  // After a failure, too: if the answer was lost, the player can check whether the order ran.
  refreshDesk();
  await readMarket().catch(() => {});
  if (done) tell(done, 'up');
}

/** Converts a percentage to a number of shares; null for all. */
export function sharesIn(meme: Pick<Meme, 'meme_id'>, percent: number) {
  return percent >= 100 ? null : ((mxBag(meme)?.qty ?? 0) * percent) / 100;
}

function boughtText({ qty, ticker, price }: MemeFill) {
  sfx('click');
  return `Bought ${qty.toFixed(1)} ${ticker} at ${mxp(price)} points per share.`;
}

function soldText({ ticker, pnl, pnl_pct }: MemeFill) {
  celebrate(pnl ?? 0, pnl_pct ?? 0);
  return `Sold ${ticker}: ${pct(pnl_pct, 1)} (${signed(pnl ?? 0)} points).`;
}
