import { MAX_MEME_POINTS, type MemeFill } from '../../../../records/trading/memes.ts';
import { type Call, int, need, oneOf, optional, type Player } from '../../../define.ts';
import { countsForPopularity } from '../create/popularity.ts';
import { MIN_INVESTMENT } from '../create/shares.ts';
import { movePoints, payOut } from '../desk/accounts.ts';
import { partSold } from '../desk/deal.ts';
import { above0 } from '../desk/trading.ts';
import { carryOutDue } from '../desk/waiting-orders.ts';
import { gameProc } from '../older-games.ts';
import { xpForShares } from '../shares-xp.ts';
import { memeBy } from './prices.ts';

export const mx_trade = gameProc(
  { p_meme: int, p_action: oneOf('buy', 'sell'), p_amount: optional(above0), p_qty: optional(above0) },
  {
    async play(call, me, { p_meme, p_action, p_amount, p_qty }) {
      await carryOutDue(call, me.id);
      const fill =
        p_action === 'buy'
          ? await buyShares(call, me, p_meme, p_amount ?? 0)
          : await sellShares(call, me.id, p_meme, p_qty);
      await xpForShares(call, me);
      return fill;
    },
  },
);

export async function buyShares(
  call: Call,
  me: Pick<Player, 'id' | 'is_bot'>,
  meme: number,
  amount: number,
): Promise<MemeFill> {
  const { id: player } = me;
  const { maker, ticker, price } = await memeBy(call, meme);
  need(amount >= MIN_INVESTMENT, 'bad_order');
  need(maker !== player, 'own_meme');
  const shares = await sharesOf(call, player, meme);
  need((shares?.cost ?? 0) + amount <= MAX_MEME_POINTS, 'meme_cap');
  await movePoints(call, [{ player, points: -amount, invested: amount }]);
  const qty = amount / price;
  await call.all`insert into meme_shares values (${player}, ${meme}, ${qty}, ${amount}, ${await countsForPopularity(call, me)})
    on conflict (player, meme) do update set qty = meme_shares.qty + excluded.qty, cost = meme_shares.cost + excluded.cost,
      counts = excluded.counts`;
  await recordTrade(call, { player, meme, action: 'buy', amount });
  return { ticker, qty, price, pnl: null, pnl_pct: null };
}

/** By default, sells all shares. */
export async function sellShares(
  call: Call,
  player: string,
  meme: number,
  wanted: number | null,
): Promise<MemeFill> {
  const { ticker, price } = await memeBy(call, meme);
  const shares = await sharesOf(call, player, meme);
  need(shares, 'no_position');
  const part = partSold(wanted, shares.qty);
  const [qty, cost] = [shares.qty * part, shares.cost * part];
  const sale = await call.one<{ worth: number }>`select meme_proceeds(${qty}, ${price}) as worth`;
  const paid = await payOut(call, [{ player, cost, worth: sale?.worth ?? 0 }]);
  const points = paid.get(player) ?? 0;
  if (part === 1) await call.all`delete from meme_shares where player = ${player} and meme = ${meme}`;
  else
    await call.all`update meme_shares set qty = qty - ${qty}, cost = cost - ${cost}
      where player = ${player} and meme = ${meme}`;
  const pnl = points - cost;
  const result = { pnl, pnl_pct: (100 * pnl) / cost };
  await recordTrade(call, { player, meme, action: 'sell', amount: cost, ...result });
  return { ticker, qty, price, ...result };
}

function sharesOf(call: Call, player: string, meme: number) {
  return call.one<{ qty: number; cost: number }>`select qty, cost from meme_shares
    where player = ${player} and meme = ${meme}`;
}

interface Trade extends Partial<Pick<MemeFill, 'pnl' | 'pnl_pct'>> {
  player: string;
  meme: number;
  action: 'buy' | 'sell';
  /** The points that were put in. */
  amount: number;
}

async function recordTrade(call: Call, trade: Trade) {
  const holdings = await call.one<{ holds: number }>`select count(*)::int as holds from meme_shares
    where player = ${trade.player}`;
  await call.insert('meme_trades', [{ ...trade, ...holdings, at: call.now }]);
}
