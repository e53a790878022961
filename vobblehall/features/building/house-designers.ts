import { suitsZone } from '../../../records/buildings.ts';
import type { PlotTile } from '../../../records/city.ts';
import { STOREYS } from '../../../records/houses/house-design.ts';
import { CHEAPEST_HOUSE } from '../../../records/houses/painted-houses.ts';
import { TOWN_HOUSE_BASE } from '../../../records/houses/town-houses.ts';
import { ISLAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { coins } from '../../panel/coins.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';

/** Open a designer for the player's plot. Only those that a feature has filled are offered. */
export const v3House3D = slot((_plot: PlotTile) => {});
export const v3House = slot((_plot: PlotTile) => {});

/** Warns players who replace a house by a cheaper one, as the difference isn't refunded. */
export function lossWarning(cost: number, { custom_cost }: Pick<PlotTile, 'custom_cost'>) {
  const loss = (custom_cost ?? 0) - cost;
  return loss > 0 && `Your house will be worth ${coins(loss)} less.`;
}

/** Offers the designers for an empty plot, or for a house that was made with one. */
export function showDesigners(body: HTMLElement, plot: PlotTile) {
  const tiles = el('div', 'cqs');
  const offer = (design: typeof v3House, title: string, subtitle: string) => {
    if (!design.layers.length) return;
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.append(el('span', 'qi', '🏡'), el('b', null, title), el('small', null, subtitle));
    tile.onclick = () => design(plot);
    tiles.append(tile);
  };
  if (!plot.item && suitsZone({ zone: 'green' }, plot.x, plot.y))
    offer(
      v3House3D,
      'Build a 3D house',
      `Walls, doors, floors, furniture, up to ${STOREYS.length} floors · from ${pts(TOWN_HOUSE_BASE)} ¢`,
    );
  if (plot.x < ISLAND)
    offer(
      v3House,
      'Design your own house',
      `Paint rooms, pools and gardens on an 8×8 grid · from ${pts(CHEAPEST_HOUSE)} ¢`,
    );
  tiles.style.setProperty('--columns', String(tiles.childElementCount));
  if (tiles.childElementCount) body.append(tiles);
}
