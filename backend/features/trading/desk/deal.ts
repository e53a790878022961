/** Calculates what a single trade changes in a position and in the trader's points. */
import { type DeskAction, MIN_POINTS } from '../../../../records/trading/desk.ts';

export interface Position {
  qty: number;
  avg_price: number;
  bell_qty: number;
  bell_cost: number;
}

export const nothingHeld: Position = { qty: 0, avg_price: 0, bell_qty: 0, bell_cost: 0 };

export interface Deal {
  action: DeskAction;
  price: number;
  /** Points to open a position with. */
  amount?: number | null;
  /** Units to close, by default all. */
  qty?: number | null;
}

export interface DealResult {
  qty: number;
  /** The points that were put in. */
  amount: number;
  /** The change of the trader's cash, without the bonus. */
  cash: number;
  pnl: number | null;
  bonus: number;
  left: Position;
}

export function opens({ action }: Pick<Deal, 'action'>) {
  return action === 'buy' || action === 'short';
}

/** Long positions gain when the price rises, and short ones when it falls. They can't lose more than was put in. */
export function worth(qty: number, cost: number, price: number, isLong: boolean) {
  return isLong ? qty * price : Math.max(0, 2 * cost - qty * price);
}

/** Smaller quantities are rounding errors. */
const MIN_QTY = 1e-9;

/** The part of a holding to sell, by default all. Tolerates rounding errors of the page. */
export function partSold(requested: number | null | undefined, owned: number) {
  const part = (requested ?? owned) / owned;
  return part > 1 - 1e-6 || owned * (1 - part) < MIN_QTY ? 1 : part;
}

/** Opens or extends a position. Points put in at the opening bell are counted separately. */
export function open(
  { price, amount }: Deal,
  position: Position,
  cash: number,
  isBell: boolean,
): DealResult | string {
  if (!amount || amount < MIN_POINTS) return 'min_order';
  if (amount > cash) return 'not_enough_cash';
  const qty = amount / price;
  const all = position.qty + qty;
  const left = {
    qty: all,
    avg_price: (position.qty * position.avg_price + amount) / all,
    bell_qty: position.bell_qty + (isBell ? qty : 0),
    bell_cost: position.bell_cost + (isBell ? amount : 0),
  };
  return { qty, amount, cash: -amount, pnl: null, bonus: 0, left };
}

/** Closes a position or a part of it. Positions from an opening bell earn their profit twice, up to a daily limit. */
export function close(deal: Deal, position: Position, bonusLeft: number): DealResult | string {
  if (!position.qty) return 'no_position';
  const { action, price } = deal;
  const isLong = action === 'sell';
  const part = partSold(deal.qty, position.qty);
  const qty = position.qty * part;
  const amount = qty * position.avg_price;
  const proceeds = worth(qty, amount, price, isLong);
  const bellCost = position.bell_cost * part;
  const bellGain = worth(position.bell_qty * part, bellCost, price, isLong) - bellCost;
  const left = {
    qty: position.qty - qty,
    avg_price: position.avg_price,
    bell_qty: position.bell_qty * (1 - part),
    bell_cost: position.bell_cost * (1 - part),
  };
  const bonus = Math.max(0, Math.min(bellGain, bonusLeft));
  return { qty, amount, cash: proceeds, pnl: proceeds - amount, bonus, left };
}
