import { el } from '../../../shared/elements.ts';

export function heading(title: string, line: string) {
  const head = el('header', 'wkhead');
  head.append(el('h4', null, title), el('small', null, line));
  return head;
}
