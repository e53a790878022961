import { isDesigned } from '../../../records/houses/painted-houses.ts';
import { tileAt } from '../../map/plots/grid.ts';
import type { Plot } from '../../map/state.ts';
import { itemIcon } from '../../panel/item-tile.ts';
import { v3Btn } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import { lotPicture } from './lot-picture.ts';
import { showPlot } from './show-plot.ts';

/** Adds a plot with its picture and a button to show it. Returns the row for more buttons. */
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

/** The picture of a plot for lists. Designed houses aren't in the catalogue, so they are drawn. */
export function plotIcon({ x, y }: Plot, code: string | null | undefined) {
  if (code && !isDesigned({ code })) return itemIcon(code);
  return lotPicture((code && tileAt(x, y)) || null);
}
