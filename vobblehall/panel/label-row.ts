import { el } from '../shared/elements.ts';

/** Adds a row with a label and a value. */
export function kv(box: HTMLElement, label: string, value: string | number | HTMLElement, classes?: string) {
  const row = el('div', 'ckv');
  const valueElement = el('b', classes);
  valueElement.append(typeof value === 'object' ? value : String(value));
  row.append(el('span', null, label), valueElement);
  box.append(row);
}
