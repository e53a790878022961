import { plotKey } from '../../../records/plots.ts';
import { ZEZO } from '../../map/state.ts';
import { el, markMeaning } from '../../shared/elements.ts';

const GROUPS = { building: 'Building', land: 'Land', trade: 'Trade', owner: 'Owner' };
type Group = keyof typeof GROUPS;

/** With more buttons, the card shows one group at a time. */
const MOST = 6;

/** The group that the player has opened, and on which plot. */
let chosen = '';

/** Returns the row for a group of buttons. The most likely next action belongs in the card itself, not here. */
export function actionRow(card: HTMLElement, group: Group) {
  const known = card.querySelector<HTMLElement>(`[data-group="${group}"]`);
  if (known) return known;
  const row = el('div', 'crow');
  row.dataset.group = group;
  const others = card.querySelectorAll('[data-group]');
  const last = others[others.length - 1];
  if (last) last.after(row);
  else card.append(row);
  return row;
}

/** Adds tabs if there are many buttons. Runs after all features have added theirs. */
export function arrangeActions(card: HTMLElement) {
  const rows = [...card.querySelectorAll<HTMLElement>('[data-group]')];
  const buttons = rows.reduce((sum, row) => sum + row.childElementCount, 0);
  if (rows.length < 2 || buttons <= MOST) return;
  const { x, y } = ZEZO.sel ?? { x: 0, y: 0 };
  const choice = (row: HTMLElement) => `${plotKey(x, y)} ${row.dataset.group}`;
  const bar = el('div', 'cseg');
  const show = (open: HTMLElement | undefined) => {
    for (const [index, row] of rows.entries()) {
      row.hidden = row !== open;
      bar.children[index]?.classList.toggle('on', row === open);
    }
  };
  for (const row of rows) {
    const button = el('button', null, GROUPS[row.dataset.group as Group]);
    button.type = 'button';
    button.onclick = () => {
      chosen = choice(row);
      show(row);
    };
    bar.append(button);
  }
  markMeaning(bar, 'Building', 'A building');
  rows[0]?.before(bar);
  show(rows.find((row) => choice(row) === chosen) ?? rows[0]);
}
