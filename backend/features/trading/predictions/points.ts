/** What predictions are worth once the week's prices are known. */
import { type Prediction, type RoundStock, WORTH } from '../../../../records/trading/predictions.ts';

/** A stock that was traded in its week. */
export type ClosedStock = { [Key in keyof RoundStock]: NonNullable<RoundStock[Key]> };

/** The largest error that counts as exact, in per cent. Allows for rounding errors. */
const MAX_EXACT_ERROR = 0.5 + 1e-9;

/** The stock that has gained the most, if any has. */
export function bestOf(stocks: readonly ClosedStock[]) {
  const gain = ({ open_price, close_price }: ClosedStock) => close_price / open_price;
  const [best] = stocks.toSorted((one, other) => gain(other) - gain(one));
  return best && gain(best) > 1 ? best.symbol : undefined;
}

export function isRight({ direction }: Prediction, { open_price, close_price }: ClosedStock) {
  return direction === 'long' ? close_price > open_price : close_price < open_price;
}

export function isExact({ target }: Prediction, { close_price }: ClosedStock) {
  return missedBy(target, close_price) <= MAX_EXACT_ERROR;
}

/** If a price ends where it began, its direction brings no points. */
export function pointsOf(prediction: Prediction, stock: ClosedStock, best: string | undefined) {
  const { leverage, target, high_target, low_target, top_pick, mult } = prediction;
  const isFlat = stock.close_price === stock.open_price;
  const side = isFlat ? 0 : isRight(prediction, stock) ? 1 : -1;
  const points =
    side * leverage * WORTH.direction +
    nearness(target, stock.close_price, WORTH.target) +
    nearness(high_target, stock.week_high, WORTH.high) +
    nearness(low_target, stock.week_low, WORTH.low) +
    (top_pick && stock.symbol === best ? WORTH.topPick : 0);
  return Math.round(points * mult);
}

function nearness(guess: number | null, price: number, { most, off }: { most: number; off: number }) {
  return guess === null ? 0 : most * Math.max(0, 1 - missedBy(guess, price) / off);
}

/** In per cent. */
function missedBy(guess: number, price: number) {
  return (100 * Math.abs(guess - price)) / price;
}
