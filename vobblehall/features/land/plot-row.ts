import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { tileAt } from '../../map/plots/grid.ts';
import type { Plot } from '../../map/state.ts';
import { itemIcon } from '../../panel/item-tile.ts';
import { v3Btn } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import { lotPicture } from './lot-picture.ts';
import { showPlot } from './show-plot.ts';

/** Adds a plot with its picture and the way there, and answers the row for its other buttons. */
export function plotRow(box: HTMLElement, plot: Plot, title: string, line: string) {
  const deal = el('div', 'cdeal');
  const row = el('div', 'crow');
  deal.append(
    plotIcon(plot, tileAt(plot.x, plot.y)?.item),
    el('b', null, title),
    el('small', null, line),
    row,
  );
  const look = v3Btn(deal, '👀', () => showPlot(plot), 'ghost');
  look.title = 'Show on the map';
  look.ariaLabel = look.title;
  box.append(deal);
  return row;
}

/** A plot in a list, by the code of what stands there. No picture of the catalogue shows a house that its owner has drawn. */
export function plotIcon({ x, y }: Plot, code: string | null | undefined) {
  if (code && !isDesigned({ code })) return itemIcon(code);
  return lotPicture((code && tileAt(x, y)) || null);
}
