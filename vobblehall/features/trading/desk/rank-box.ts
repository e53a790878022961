/*
 * Shows the rank for a portfolio value. Below the top rank it adds the missing points and a
 * progress bar.
 */
import { barOf } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { dRankOf } from './ranks.ts';

export function dRankEl(value: number) {
  const { name, next, percent } = dRankOf(value);
  const box = el('div', 'drank');
  // A value of 175,000 is 25,000 points short of the next rank at 200,000.
  const note = next
    ? `${pts(Math.max(0, next.from - value))} pts to ${next.name}`
    : 'Top rank. Legend status.';
  box.append(el('b', null, name), el('small', null, note));
  if (next) box.append(barOf(percent, 100));
  return box;
}
