import { isLake } from '../../../../../records/worlds/village/land.ts';
import { VO } from '../../../../../records/worlds/village/layout.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { ZEZO } from '../../../../map/state.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { doorAt } from '../doors.ts';
import { lotAt, VILLAGE } from '../state.ts';

/** Handles taps on the map: selects homes, garden beds and the lake, and opens a screen otherwise. */
export function install() {
  plotTap.wrap('village', (select) => (plot) => {
    if (ZEZO.world !== VILLAGE) return select(plot);
    const [u, v] = [plot.x - VO, plot.y - VO];
    if (lotAt(plot) || isLake(u, v)) return select(plot);
    showScreen(doorAt(u, v) ?? 'village');
  });
}
