import type { MyZezoCity } from '../../../../../records/worlds/my-zezo/city.ts';
import { barOf } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';

export function nextMilestone({ score, ms_done, rules }: MyZezoCity) {
  return rules.ms.find(({ s }) => s > score && !ms_done.includes(s));
}

export function showMilestone(box: HTMLElement, city: MyZezoCity) {
  const { ms } = city.rules;
  const next = nextMilestone(city);
  if (!next) {
    if (ms.length) box.append(el('p', null, '🏆 Every milestone reached. Legend!'));
    return;
  }
  const { s, c, badge } = next;
  const also = badge ? ` + ${badge} badge` : '';
  const before = ms.findLast((one) => one.s < s)?.s ?? 0;
  const share = Math.min(1, Math.max(0.02, (city.score - before) / (s - before)));
  box.append(el('p', null, `🏆 Next milestone: ${pts(s)} → +${pts(c)} coins${also}`), barOf(share));
}
