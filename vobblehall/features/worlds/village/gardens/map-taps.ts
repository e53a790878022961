import { isLake } from '../../../../../records/worlds/village/land.ts';
import { bedAt, VO } from '../../../../../records/worlds/village/layout.ts';
import { whenCalled } from '../../../../core/parts.ts';
import { plotTap } from '../../../../map/controls/tap.ts';
import { ZEZO } from '../../../../map/state.ts';
import { takeFromMap } from '../../../../panel/press-guard.ts';
import { showScreen } from '../../../../panel/screens.ts';
import { doorAt } from '../doors.ts';
import { isRipe } from '../ripening.ts';
import { homeOf, lotAt, VILLAGE } from '../state.ts';

const harvestOnMap = whenCalled(() => import('./harvest-on-map.ts'), 'harvestOnMap');

/**
 * Handles taps on the map: selects homes and the lake, harvests the player's ripe beds, and opens a screen otherwise.
 */
export function install() {
  plotTap.wrap('village', (select) => (plot) => {
    if (ZEZO.world !== VILLAGE) return select(plot);
    const lot = lotAt(plot);
    if (!lot && isLake(plot.x - VO, plot.y - VO)) return select(plot);
    if (!lot) return showScreen(doorAt(plot.x - VO, plot.y - VO) ?? 'village');
    const home = homeOf(lot.id);
    const bed = bedAt(lot, plot.x - VO, plot.y - VO);
    const planted = home?.mine && home.garden.find(({ b }) => b === bed);
    if (!planted || !isRipe(planted)) return select(plot);
    takeFromMap();
    void harvestOnMap(home, planted, plot);
  });
}
