import { pts } from '../shared/format.ts';

/** An amount of city coins. */
export function coins(amount: number | string | null | undefined) {
  return `${pts(amount)} ¢`;
}
