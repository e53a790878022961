import { $, el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { citySaved, landSide, MC, mcCells } from '../state.ts';

let wasSaved = false;

export function install() {
  citySaved.after('saved label', () => {
    wasSaved = true;
  });
}

/** Shows how full the land is, and whether the city is saved. */
export function tilesLine(body: HTMLElement) {
  const line = el('small');
  const [count, saved] = [el('span'), el('span')];
  count.id = 'mccount';
  saved.id = 'mcsaved';
  line.append(count, saved);
  body.append(line);
  updateTiles(count, saved);
}

export function updateTiles(count = $('mccount'), saved = $('mcsaved')) {
  if (!count || !saved) return;
  count.textContent = `${pts(mcCells().length)} / ${pts(landSide() ** 2)} tiles used · `;
  saved.textContent = savedLabel();
}

function savedLabel() {
  if (MC.saving === 'soon') return 'Saving…';
  if (MC.saving === 'later') return 'Not saved yet, trying again…';
  return wasSaved ? '✓ Saved' : 'Changes save by themselves';
}
