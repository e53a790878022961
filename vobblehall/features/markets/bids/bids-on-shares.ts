import { verified } from '../../../core/player.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { V3 } from '../../../map/town.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { shareRow } from '../../money/partners/partners-on-card.ts';
import { bidFor } from './bidding.ts';

export function install() {
  shareRow.after('bids', (row, { id, partner, pct, mine }, business) => {
    const isForSale = V3.list.some(({ x, y }) => x === business.x && y === business.y);
    if (mine || !verified() || v3Mine(business) || business.damaged_at || isForSale) return;
    const name = `${pct}% of the rent`;
    v3Btn(row, 'Bid', (button) => bidFor('share', id, name, partner, button), 'ghost');
  });
}
