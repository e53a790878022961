import { isSimpleHouse } from '../../../../records/houses/painted-houses.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { tileCard } from '../../../map/showing.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { $ } from '../../../shared/elements.ts';
import { isFixed, selMine } from '../../land/building-rules.ts';
import { actionRow } from '../../land/card-actions.ts';
import { v3House } from '../house-designers.ts';

export function install() {
  tileCard.after('house designer', () => {
    const card = $('ctile');
    const plot = selMine();
    if (!card || !plot || plot.x >= ISLAND || isFixed(plot)) return;
    const open = () => v3House(plot);
    if (!plot.item) v3Btn(actionRow(card, 'land'), '🏠 Simple house', open, 'ghost');
    else if (plot.item === 'custom' && isSimpleHouse(plot.design))
      v3Btn(actionRow(card, 'building'), '✏️ Redesign house', open, 'ghost');
  });
}
