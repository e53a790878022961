import { pts } from '../shared/format.ts';

export function coins(amount: number | string | null | undefined) {
  return `${pts(amount)} ¢`;
}
