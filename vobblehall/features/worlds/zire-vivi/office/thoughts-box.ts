import type { ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { v3Box } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { PARK } from '../state.ts';
import { thoughts } from '../thoughts.ts';

export function showThoughts(body: HTMLElement, view: ParkView) {
  const list = el('ul', 'pkthoughts');
  for (const { emoji, text, guests } of thoughts(view, PARK.byCode)) {
    const row = el('li');
    const count = `${guests} ${guests === 1 ? 'guest' : 'guests'}`;
    row.append(el('i', null, emoji), el('span', null, text), el('small', null, count));
    list.append(row);
  }
  v3Box(body, '💭 What your guests think').append(list);
}
