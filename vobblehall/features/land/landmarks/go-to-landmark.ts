import { sizeOf } from '../../../map/buildings/large-buildings.ts';
import { selectPlot } from '../../../map/controls/tap.ts';
import { returnToCity, zezoDraw } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoFocus } from '../../../map/view/camera.ts';
import { showScreen } from '../../../panel/screens.ts';
import { LMK, lmFind } from './registry.ts';

/** Shows a landmark on the map with its card. If the city doesn't have it, opens its screen. */
export function lmGo(code: string) {
  const tile = lmFind(code);
  if (!tile) {
    const tab = LMK.get(code)?.tab;
    if (tab) showScreen(tab);
    return;
  }
  returnToCity();
  ZEZO.zoom = Math.max(1, ZEZO.zoom);
  const back = (sizeOf(tile) - 1) / 2;
  zezoFocus(tile.x - back, tile.y - back);
  selectPlot({ x: tile.x, y: tile.y });
  zezoDraw();
}
