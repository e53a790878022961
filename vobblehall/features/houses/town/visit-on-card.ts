import { townHouseOn } from '../../../../records/houses/town-houses.ts';
import { whenCalled } from '../../../core/parts.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { $ } from '../../../shared/elements.ts';
import { actionRow } from '../../land/card-actions.ts';

const visitHouse = whenCalled(() => import('../visit.ts'), 'visitHouse');

export function install() {
  tileCard.after('visits to houses in town', () => {
    const card = $('ctile');
    const plot = ZEZO.sel && !ZEZO.world ? tileAt(ZEZO.sel.x, ZEZO.sel.y) : null;
    const design = plot && townHouseOn(plot);
    if (!card || !design) return;
    const name = v3Mine(plot) ? 'Your house' : `House of ${plot.handle ?? 'a player'}`;
    const title = `${name} · plot ${plot.x}, ${plot.y}`;
    v3Btn(actionRow(card, 'building'), '🧊 3D view', () => visitHouse({ title, design }), 'ghost');
  });
}
