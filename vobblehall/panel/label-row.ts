import { el } from '../shared/elements.ts';

/** Adds a line to a panel: what it is about, and how much. */
export function kv(box: HTMLElement, label: string, value: string | number, classes?: string) {
  const row = el('div', 'ckv');
  row.append(el('span', null, label), el('b', classes, value));
  box.append(row);
}
