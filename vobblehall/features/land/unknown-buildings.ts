import { tileAt } from '../../map/plots/grid.ts';
import { tileCard } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { $, el } from '../../shared/elements.ts';
import { itemOf } from './building-rules.ts';

/** Adds missing buildings to the catalogue, named after their code, so that no card is empty. */
export function install() {
  tileCard.wrap('unknown buildings', (inner) => () => {
    const { sel, world, byCode } = ZEZO;
    const code = sel && !world && tileAt(sel.x, sel.y)?.item;
    if (code && !byCode[code]) byCode[code] = { ...itemOf(code), name: nameOf(code) };
    try {
      inner();
    } catch (error) {
      console.warn('The card of a plot could not be shown', error);
      const card = $('ctile');
      if (sel && !card?.hasChildNodes()) card?.append(el('p', null, `Plot ${sel.x},${sel.y}`));
    }
  });
}

function nameOf(code: string) {
  const words = code.replace(/^[^_]*_(?=.)/, '').replaceAll('_', ' ');
  return words.charAt(0).toUpperCase() + words.slice(1);
}
