/** Copies the trades of fund managers to their followers. */
import type { DeskAction } from '../../../../records/trading/desk.ts';
import { tryAllOrEach, tryOrLog } from '../../../database/batches.ts';
import {
  type Call,
  type DeskDeal,
  everyWithContext,
  type ServerContext,
  unlessRefused,
} from '../../../define.ts';
import { opens } from '../desk/deal.ts';
import { carryOut, type DealRequest, type StoredDeal, sideOf } from '../desk/deals.ts';
import { askDeskPrice, deskPrice, type MarketPrice } from '../desk/prices.ts';
import { carryOutNext } from '../desk/waiting-orders.ts';
import { notifyAtDesk } from './news.ts';

/** Copies are made in small batches, so that others don't have to wait. */
const BATCH_SIZE = 10;
const SECONDS = 5;
/** Trades are no longer copied if there was no price for this time. */
const MAX_PRICE_WAIT_MS = 10 * 60_000;

interface FundTrade {
  id: number;
  manager: string;
  symbol: string;
  action: DeskAction;
  part: number;
  at: Date;
  copied_to: string;
}

/** Queues managers' trades for copying, and returns how many players will copy them. Copies aren't copied again. */
export async function queueCopies(call: Call, deals: DeskDeal[]) {
  const rows = deals.map((deal) => ({
    ...deal,
    side: sideOf(deal),
    left: 1 - deal.part,
    opens: opens(deal),
  }));
  // Players' own sales include a part of their copied positions.
  const sold = rows.filter((deal) => !deal.opens);
  if (sold.length)
    await call.all`update fund_copies set qty = case when qty > 1e-9 then qty * "left" else 0 end
      from json_to_recordset(${JSON.stringify(sold)}) as sold (player text, symbol text, side text, "left" float)
      where follower = player and fund_copies.symbol = sold.symbol and fund_copies.side = sold.side`;
  const copied = await call.all<{ manager: string; followers: number }>`select manager, count(*) as followers
    from fund_followers where manager = any(${deals.map(({ player }) => player)}) group by manager`;
  const managers = new Set(copied.map(({ manager }) => manager));
  const trades = deals.filter(({ player }) => managers.has(player));
  await call.insert(
    'fund_trades',
    trades.map(({ player: manager, symbol, action, part }) => ({
      manager,
      symbol,
      action,
      part,
      at: call.now,
      copied_to: '',
    })),
  );
  return copied.reduce((sum, { followers }) => sum + followers, 0);
}

export const copiedTrades = everyWithContext(SECONDS, async (context) => {
  if (context.settings.vobbleOff) return;
  const trades = await context.atomic((call) => call.all<FundTrade>`select * from fund_trades order by id`);
  // Orders that have reached their price go first. Otherwise, copies could use up their points.
  while (trades.length && (await context.atomic(carryOutNext)));
  // If a trade has to wait, so do the manager's later ones. Otherwise, something could be sold before it is bought.
  const waiting = new Set<string>();
  for (const trade of trades)
    if (waiting.has(trade.manager) || !(await copyToAll(context, trade))) waiting.add(trade.manager);
});

/** Uses current prices, or followers could copy only trades that have already won. Returns whether it is done. */
async function copyToAll({ settings, atomic }: ServerContext, { id, symbol, at }: FundTrade) {
  const marketPrice = await askDeskPrice(settings, { p_symbol: symbol });
  const next = () => unlessRefused(atomic((call) => copyNext(call, id, marketPrice)));
  let isMore: boolean | undefined = true;
  while (isMore) isMore = await tryOrLog(`copy trade ${id}`, next());
  return atomic(async (call) => {
    const isDone = isMore === false || call.now.getTime() - at.getTime() > MAX_PRICE_WAIT_MS;
    if (isDone) await call.all`delete from fund_trades where id = ${id}`;
    return isDone;
  });
}

/** Copies a trade to the next followers. Returns whether there may be more. */
async function copyNext(call: Call, id: number, marketPrice?: MarketPrice) {
  const trade = await call.one<FundTrade>`select * from fund_trades where id = ${id}`;
  if (!trade) return false;
  const next = await (opens(trade) ? toOpen(call, trade) : toClose(call, trade));
  const last = next.at(-1);
  if (!last) return false;
  const { symbol, action } = trade;
  const price = await deskPrice(call, symbol, marketPrice);
  const copies = next
    .filter(({ amount, qty }) => amount || qty)
    .map((copy): DealRequest => ({ ...copy, symbol, action, price, via: 'copy' }));
  await tryAllOrEach(call, `copy a trade of ${trade.manager}`, copies, async (requests) => {
    const results = await carryOut(call, requests);
    const done = requests.flatMap(({ player }, index) => {
      const result = results[index];
      return typeof result === 'object' ? [{ player, ...result }] : [];
    });
    await recordCopies(call, trade, done);
  });
  await call.all`update fund_trades set copied_to = ${last.player} where id = ${id}`;
  return true;
}

interface Copy {
  player: string;
  amount: number | null;
  qty: number | null;
}

/** Followers invest the same part of their own portfolio, as far as they have points. */
function toOpen(call: Call, { manager, part, copied_to, at }: FundTrade) {
  return call.all<Copy>`select follower as player, least(cash, value * ${part}::float * scale / 100) as amount, null as qty
    from fund_followers join desk_accounts on player = follower
    where manager = ${manager} and follower > ${copied_to} and since <= ${at}
    order by follower limit ${BATCH_SIZE}`;
}

/** Followers sell a part of their copied positions, but not of their own. */
function toClose(call: Call, trade: FundTrade) {
  const { manager, symbol, part, copied_to } = trade;
  return call.all<Copy>`select follower as player, null as amount, least(held.qty, copies.qty * ${part}::float) as qty
    from fund_copies copies
    left join desk_positions held on player = follower and held.symbol = copies.symbol and held.side = copies.side
    where manager = ${manager} and copies.symbol = ${symbol} and copies.side = ${sideOf(trade)}
      and follower > ${copied_to}
    order by follower limit ${BATCH_SIZE}`;
}

async function recordCopies(call: Call, trade: FundTrade, done: (StoredDeal & { player: string })[]) {
  const { manager, symbol } = trade;
  const side = sideOf(trade);
  const isOpening = opens(trade);
  const copies = done.map(({ player, qty }) => ({ follower: player, qty: isOpening ? qty : -qty }));
  await call.all`insert into fund_copies (follower, manager, symbol, side, qty)
    select follower, ${manager}, ${symbol}, ${side}, qty
    from json_to_recordset(${JSON.stringify(copies)}) as copies (follower text, qty float)
    on conflict (manager, symbol, side, follower) do update
    set qty = case when fund_copies.qty + excluded.qty > 1e-9 then fund_copies.qty + excluded.qty else 0 end`;
  if (isOpening) return;
  const news = done.map(({ player, pnl }) => ({ player, kind: 'copy', about: symbol, points: pnl }) as const);
  await notifyAtDesk(call, news);
}
