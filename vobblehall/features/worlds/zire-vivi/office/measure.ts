import { barOf } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';

export function measure(box: HTMLElement, label: string, share: number, value: string) {
  const row = el('div', 'pkrate');
  row.append(el('span', null, label), barOf(share), el('b', null, value));
  box.append(row);
  return row;
}
