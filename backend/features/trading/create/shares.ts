/** Buying and selling what players have listed. */
import type { VentureFill, VentureKind } from '../../../../records/trading/create.ts';
import { type Call, need, type Player } from '../../../define.ts';
import { cashOf, movePoints, payOut } from '../desk/accounts.ts';
import { partSold } from '../desk/deal.ts';
import { countsForPopularity } from './popularity.ts';

/** The smallest investment, in points. */
export const MIN_INVESTMENT = 1;

export interface Venture {
  id: number;
  kind: VentureKind;
  ticker: string;
  maker: string;
  sold: number;
}

interface Holding {
  qty: number;
  cost: number;
}

export async function ventureOf(call: Call, id: number, kind?: VentureKind) {
  const venture = await call.one<Venture>`select id, kind, ticker, maker, sold from ventures
    where id = ${id} and not is_hidden`;
  need(venture && (!kind || venture.kind === kind), 'venture_gone');
  return venture;
}

/** `nav` is the current price of a basket's unit. Companies have their own price. */
export async function buyShares(
  call: Call,
  me: Player,
  venture: Venture,
  { points, nav }: { points: number; nav: number | undefined },
): Promise<VentureFill> {
  need(venture.kind === 'etf' || venture.maker !== me.id, 'own_ipo');
  need(points >= MIN_INVESTMENT, 'bad_order');
  const qty = nav ? points / nav : await sharesFor(call, venture, points);
  await cashOf(call, [me.id]);
  await movePoints(call, [{ player: me.id, points: -points, invested: points }]);
  await call.all`insert into venture_shares (player, venture, qty, cost, counts)
    values (${me.id}, ${venture.id}, ${qty}, ${points}, ${await countsForPopularity(call, me)})
    on conflict (player, venture) do update set qty = venture_shares.qty + excluded.qty,
      cost = venture_shares.cost + excluded.cost, counts = excluded.counts`;
  await recordTrade(call, me, venture, { sold: venture.sold + qty, nav });
  return { ticker: venture.ticker, qty, price: points / qty, pnl: null, pnl_pct: null };
}

async function sharesFor(call: Call, { sold }: Venture, points: number) {
  const bought = await call.one<{ qty: number }>`select company_shares(${sold}, ${points}) as qty`;
  need(bought && bought.qty > 0, 'bad_order');
  return bought.qty;
}

/** By default, sells all shares. */
export async function sellShares(
  call: Call,
  me: Player,
  venture: Venture,
  { wanted, nav }: { wanted: number | null; nav: number | undefined },
): Promise<VentureFill> {
  const shares = await call.one<Holding>`select qty, cost from venture_shares
    where player = ${me.id} and venture = ${venture.id}`;
  need(shares, 'no_position');
  const part = partSold(wanted, shares.qty);
  const [qty, cost] = [shares.qty * part, shares.cost * part];
  const points = nav
    ? await payOutBasket(call, me, cost, qty * nav)
    : await sellCompany(call, me, venture, { qty, cost });
  if (part === 1)
    await call.all`delete from venture_shares where player = ${me.id} and venture = ${venture.id}`;
  else
    await call.all`update venture_shares set qty = qty - ${qty}, cost = cost - ${cost}
      where player = ${me.id} and venture = ${venture.id}`;
  await recordTrade(call, me, venture, { sold: Math.max(0, venture.sold - qty), nav });
  const pnl = points - cost;
  return { ticker: venture.ticker, qty, price: points / qty, pnl, pnl_pct: (100 * pnl) / cost };
}

/** Profits from baskets have no limit, as other players don't pay for them. */
async function payOutBasket(call: Call, { id }: Player, cost: number, points: number) {
  await movePoints(call, [{ player: id, points, invested: -cost }]);
  return points;
}

async function sellCompany(call: Call, { id }: Player, { sold }: Venture, { qty, cost }: Holding) {
  const sale = await call.one<{ worth: number }>`select company_worth(${sold}, ${qty}) as worth`;
  const paid = await payOut(call, [{ player: id, cost, worth: sale?.worth ?? 0 }]);
  return paid.get(id) ?? 0;
}

async function recordTrade(
  call: Call,
  me: Player,
  { id }: Venture,
  { sold, nav }: { sold: number; nav: number | undefined },
) {
  await call.all`update ventures set sold = ${sold} where id = ${id}`;
  await call.all`insert into venture_trades (venture, player, at, price)
    values (${id}, ${me.id}, ${call.now}, ${nav ?? 1 + sold / 1000})`;
}
