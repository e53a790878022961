import { $, el } from '../../../shared/elements.ts';

/** Adds a panel beside the weekly prizes, and returns its box. Phones use the short name. */
export function addPanel(title: string, about: string, id: string, short?: string) {
  const panel = el('section', 'cbox');
  if (short) panel.ariaLabel = short;
  const heading = el('h3', null, `${title} `);
  heading.append(el('small', null, about));
  const box = el('div', 'tpanel');
  box.id = id;
  box.append(el('div', 'cwait'));
  panel.append(heading, box);
  $('hof')?.parentElement?.before(panel);
  return box;
}

export function boardRow(place: string | Node, name: Node, result: Node) {
  const row = el('li');
  const mark = el('i');
  mark.append(place);
  const player = el('b');
  player.append(name);
  row.append(mark, player, result);
  return row;
}
