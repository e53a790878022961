import { suitsZone } from '../../../../records/buildings.ts';
import type { PlotTile } from '../../../../records/city.ts';
import { TOWN_HOUSE } from '../../../../records/houses/town-houses.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { toast } from '../../../core/message.ts';
import { whenCalled } from '../../../core/parts.ts';
import { tileCard, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { closePanel } from '../../../panel/phone-panel.ts';
import { $ } from '../../../shared/elements.ts';
import { v3House3D } from '../../building/house-designers.ts';
import { isFixed, itemOf, selMine } from '../../land/building-rules.ts';
import { actionRow } from '../../land/card-actions.ts';

/** A plot in the middle of The Suburbs. */
const SUBURBS = { x: 36, y: 8 };

/** Adds the house builder to the cards of own plots. Where houses aren't allowed, leads to The Suburbs. */
export function install() {
  CERR.house_zone = '3D houses are built in The Suburbs or Divo Hills.';
  CERR.house_changed = 'Your house was saved on another device meanwhile.';
  v3House3D.after(
    'houses in town',
    whenCalled(() => import('./building.ts'), 'buildInTown'),
  );
  tileCard.after('houses in town', () => {
    const card = $('ctile');
    const plot = selMine();
    if (card && plot && plot.x < ISLAND && !isFixed(plot)) offer(card, plot);
  });
}

function offer(card: HTMLElement, plot: PlotTile) {
  const open = () => v3House3D(plot);
  if (plot.item === TOWN_HOUSE) v3Btn(actionRow(card, 'building'), '🏗️ Rebuild in 3D', open, 'ghost');
  if (plot.item) return;
  const row = actionRow(card, 'land');
  if (suitsZone(itemOf(TOWN_HOUSE), plot.x, plot.y))
    v3Btn(row, '🏗️ Build your own house (4 plots)', open, 'ghost');
  else v3Btn(row, '🏗️ 3D houses: The Suburbs', showSuburbs, 'ghost');
}

function showSuburbs() {
  toast('3D houses are built in The Suburbs (north) and Divo Hills (west). Buy a plot there.');
  closePanel();
  ZEZO.zoom = Math.max(0.6, ZEZO.zoom);
  zezoFocus(SUBURBS.x, SUBURBS.y);
  zezoDraw();
}
