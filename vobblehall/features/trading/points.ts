import { pts } from '../../shared/format.ts';

/** What a share costs, in points. */
export function mxp(price: number) {
  return price < 1000 ? price.toFixed(2) : pts(price);
}
