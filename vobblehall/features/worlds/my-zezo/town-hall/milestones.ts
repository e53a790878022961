import type { MyZezoCity } from '../../../../../records/my-zezo/city.ts';
import { barOf } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';

/** The next score that pays coins, and how far the city is on the way there. */
export function showMilestone(box: HTMLElement, { score, ms_done, rules: { ms } }: MyZezoCity) {
  const next = ms.find(({ s }) => s > score && !ms_done.includes(s));
  if (!next) {
    if (ms.length) box.append(el('p', null, '🏆 Every milestone reached. Legend!'));
    return;
  }
  const { s, c, badge } = next;
  const also = badge ? ` + ${badge} badge` : '';
  const before = ms.findLast((one) => one.s < s)?.s ?? 0;
  const share = Math.min(1, Math.max(0.02, (score - before) / (s - before)));
  box.append(el('p', null, `🏆 Next milestone: ${pts(s)} → +${pts(c)} coins${also}`), barOf(share));
}
