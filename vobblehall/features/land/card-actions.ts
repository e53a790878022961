import { el } from '../../shared/elements.ts';

type Group = 'building' | 'land' | 'trade' | 'owner';

/** Returns the row for a group of buttons. The most likely next action belongs in the card itself, not here. */
export function actionRow(card: HTMLElement, group: Group) {
  const existing = card.querySelector<HTMLElement>(`[data-group="${group}"]`);
  if (existing) return existing;
  const row = el('div', 'crow');
  row.dataset.group = group;
  const others = card.querySelectorAll('[data-group]');
  const last = others[others.length - 1];
  if (last) last.after(row);
  else card.append(row);
  return row;
}
