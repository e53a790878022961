import '../../page/look/hand-bar.css';
import { $, el } from '../shared/elements.ts';
import { v3Btn } from './kit.ts';

/** Shows tools on the map within reach of the thumb, instead of previous ones. Without `parts`, removes them. */
export function handBar(id: string, parts?: readonly Node[], shelf = '') {
  const existing = $(id);
  const map = document.querySelector('.cmapw');
  if (!map || !parts) return existing?.remove();
  const bar = existing ?? el('section', 'onmap cinhand');
  const left = bar.dataset.shelf === shelf ? (bar.querySelector('.handshelf')?.scrollLeft ?? 0) : 0;
  Object.assign(bar, { id, ariaLabel: 'Build' });
  bar.dataset.shelf = shelf;
  bar.replaceChildren(...parts);
  if (!existing) map.append(bar);
  bar.querySelector('.handshelf')?.scrollTo({ left });
}

export function handTool(row: HTMLElement, icon: string, title: string, press: () => unknown) {
  const button = v3Btn(row, icon, press, 'ghost');
  button.title = title;
  button.ariaLabel = title;
  return button;
}

/** Adds a button for everything that can be built. Only visible if the panel isn't beside the map. */
export function handShelves(row: HTMLElement, areOpen: boolean, press: () => void) {
  const button = handTool(row, '🔨', 'What to build', press);
  button.classList.add('handshelves');
  button.ariaExpanded = String(areOpen);
}

export function handTab(row: HTMLElement, icon: string, label: string, press: () => void) {
  const button = el('button');
  button.type = 'button';
  button.append(el('span', 'ti', icon), el('span', 'tl', label));
  button.onclick = press;
  row.append(button);
  return button;
}
